namespace Kelto;

/// <summary>Speeds of a unit, in world units per second: on the way to the target, just before the attack, and in a straight run to a near target.</summary>
public sealed class WeaponSpeedConfig
{
    public float generalMoveSpeed = 10, generalMoveBeforeAttackSpeed = 10, closeRangeSpeed = 10;

    /// <summary>
    /// Speed on the way to the landing position, in world units per second. Only the server of matches between players uses it: in the client, the animation
    /// defines how long this movement takes.
    /// </summary>
    public float backwardMoveSpeed = 10;
}
