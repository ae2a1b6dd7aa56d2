namespace Engine;

/// <summary>One asset of the baked content. Several assets can be in one file.</summary>
public sealed record CatalogEntry(string Kind, string Key, ContentFile File, string[] Labels, string Details = "");
