namespace Kelto.DormScene;

/// <summary>Whether furniture is bought into storage, for the place where it stands, or as a whole theme.</summary>
public enum BuyCommodityMode { General, Placement, Theme }
