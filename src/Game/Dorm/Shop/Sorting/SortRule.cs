namespace Kelto.DormScene;

/// <summary>Whether a list begins with the least or with the greatest.</summary>
public enum SortRule { Increase, Decrease }
