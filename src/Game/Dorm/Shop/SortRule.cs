namespace Kelto.DormScene;

/// <summary>Whether the least or the most comes first.</summary>
public enum SortRule { Increase, Decrease }
