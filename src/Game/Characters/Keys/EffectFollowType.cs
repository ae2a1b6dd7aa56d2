namespace Kelto;

/// <summary>Defines whether an effect stays where it starts, or follows the position (and the rotation) of its attachment point.</summary>
public enum EffectFollowType { NoFollow, Position, PositionRotate }
