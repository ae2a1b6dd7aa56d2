namespace Baker;

/// <summary>One thing for the catalog. Several may share the same bytes.</summary>
sealed record Baked(string Kind, string Key, byte[] Bytes, string Details = "");
