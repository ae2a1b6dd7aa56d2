namespace Kelto;

/// <summary>Defines how a visual effect moves: it stays where it starts, follows the position of a body part, or follows its position and rotation.</summary>
public enum EffectFollowType { NoFollow, Position, PositionRotate }
