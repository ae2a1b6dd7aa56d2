namespace Kelto;

/// <summary>Speeds of a unit: on the way to the target, just before the attack, and in a straight run to a near target.</summary>
public sealed class WeaponSpeedConfig
{
    public float generalMoveSpeed = 10, generalMoveBeforeAttackSpeed = 10, closeRangeSpeed = 10;

    /// <summary>Only used by match servers. In the client, the animation defines how long the way back takes.</summary>
    public float backwardMoveSpeed = 10;
}
