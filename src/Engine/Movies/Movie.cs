namespace Engine;

/// <summary>A film: a video file of whatever kind the machine's decoder knows.</summary>
public sealed record Movie(string Name, string Path);
