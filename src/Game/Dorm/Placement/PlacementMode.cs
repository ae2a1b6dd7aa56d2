namespace Kelto.DormScene;

/// <summary>Whether the room is being furnished: not at all, with nothing in hand, or with a piece in hand.</summary>
public enum PlacementMode { None, View, Modify }
