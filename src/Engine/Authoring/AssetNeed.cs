namespace Engine;

/// <summary>An asset that content names, and where it does.</summary>
public sealed record AssetNeed(string Kind, string Key, Place Place);
