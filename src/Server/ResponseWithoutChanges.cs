namespace Server;

/// <summary>A response without state changes. The server sends them with the next response that can contain them.</summary>
sealed record ResponseWithoutChanges(object? Reply);
