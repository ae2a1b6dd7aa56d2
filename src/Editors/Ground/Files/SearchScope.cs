namespace RTE;

/// <summary>Whether a listing goes into the folders of a folder.</summary>
public enum SearchScope { TopOnly, Recursive }
