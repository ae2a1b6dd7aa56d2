namespace Engine;

/// <summary>One thing that content provides. Several may lie in one file.</summary>
public sealed record CatalogEntry(string Kind, string Key, ContentFile File, string[] Labels, string Details = "");
