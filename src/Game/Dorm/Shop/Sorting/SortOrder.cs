namespace Kelto.DormScene;

/// <summary>By what a list of furniture or gifts can be ordered.</summary>
public enum SortOrder { ID, GetTime, Quantity, Gorgeous, Rarity, FavorabilityLevel, Count }
