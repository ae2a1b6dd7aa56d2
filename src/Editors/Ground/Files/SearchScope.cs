namespace RTE;

/// <summary>Defines whether a search includes subfolders.</summary>
public enum SearchScope { TopOnly, Recursive }
