namespace Kelto.DormScene;

/// <summary>By what furniture and gifts are put in order.</summary>
public enum SortOrder { ID, GetTime, Quantity, Gorgeous, Rarity, FavorabilityLevel, Count }
