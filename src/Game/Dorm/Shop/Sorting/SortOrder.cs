namespace Kelto.DormScene;

/// <summary>Criterion by which a list of furniture or gifts is sorted.</summary>
public enum SortOrder { ID, GetTime, Quantity, Gorgeous, Rarity, FavorabilityLevel, Count }
