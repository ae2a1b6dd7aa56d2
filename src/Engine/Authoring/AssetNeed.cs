namespace Engine;

/// <summary>The key of an asset in a content file, and the line that contains it.</summary>
public sealed record AssetNeed(string Kind, string Key, SourceLine Place);
