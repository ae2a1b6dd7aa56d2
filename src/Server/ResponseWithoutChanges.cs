namespace Server;

/// <summary>A response that cannot contain state changes. The server sends the changes with the next response that can.</summary>
sealed record ResponseWithoutChanges(object? Reply);
