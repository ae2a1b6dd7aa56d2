namespace Engine;

/// <summary>Content that is missing, broken or not what it claims to be.</summary>
public sealed class ContentException(string message, Exception? cause = null) : IOException(message, cause);
