namespace Kelto;

/// <summary>Speeds of a unit, in world units per second: on the way to the target, just before the attack, and in a straight run to a near target.</summary>
public sealed class WeaponSpeedConfig
{
    public float generalMoveSpeed = 10, generalMoveBeforeAttackSpeed = 10, closeRangeSpeed = 10;

    /// <summary>
    /// Speed on the way back, in world units per second. Only used by match servers: in the client, the animation defines how long the way back takes.
    /// </summary>
    public float backwardMoveSpeed = 10;
}
