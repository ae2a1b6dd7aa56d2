namespace Engine;

/// <summary>Content is missing or damaged.</summary>
public sealed class ContentException(string message, Exception? cause = null) : IOException(message, cause);
