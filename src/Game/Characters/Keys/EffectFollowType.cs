namespace Kelto;

/// <summary>Whether an effect follows its attachment point.</summary>
public enum EffectFollowType { NoFollow, Position, PositionRotate }
