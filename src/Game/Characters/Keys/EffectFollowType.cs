namespace Kelto;

/// <summary>Whether an effect stays where it began or goes along with the part of the body.</summary>
public enum EffectFollowType { NoFollow, Position, PositionRotate }
