namespace Kelto.DormScene;

/// <summary>State of furniture editing: off, no furniture picked up, or furniture being moved.</summary>
public enum PlacementMode { None, View, Modify }
