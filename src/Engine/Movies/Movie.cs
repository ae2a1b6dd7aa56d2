namespace Engine;

/// <summary>A video file in any format that the installed ffmpeg can read.</summary>
public sealed record Movie(string Name, string Path);
