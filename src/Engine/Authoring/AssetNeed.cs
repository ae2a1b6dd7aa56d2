namespace Engine;

/// <summary>An asset that a content file names, and the line in which it does.</summary>
public sealed record AssetNeed(string Kind, string Key, SourceLine Place);
