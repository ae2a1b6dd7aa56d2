namespace Kelto;

/// <summary>How fast a unit moves: on its way, on the last stretch, and in a straight run at a near target.</summary>
public sealed class WeaponSpeedConfig
{
    public float generalMoveSpeed = 10, generalMoveBeforeAttackSpeed = 10, closeRangeSpeed = 10;

    /// <summary>For servers of duels alone: here the way back takes as long as its movement.</summary>
    public float backwardMoveSpeed = 10;
}
