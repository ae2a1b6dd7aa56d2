namespace Server;

/// <summary>A reply from which the client takes no state changes. They wait for the next that tells them.</summary>
sealed record Silent(object? Reply);
