namespace Kelto.DormScene;

/// <summary>Sort direction: ascending or descending.</summary>
public enum SortRule { Increase, Decrease }
