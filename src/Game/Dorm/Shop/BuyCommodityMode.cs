namespace Kelto.DormScene;

/// <summary>Type of a furniture purchase: into storage, for the current position in the room, or a whole theme.</summary>
public enum BuyCommodityMode { General, Placement, Theme }
