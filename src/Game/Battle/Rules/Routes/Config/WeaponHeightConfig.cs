namespace Kelto;

/// <summary>Heights of a unit's jumps, in world units: on the way to the target, at the target, and on the way back.</summary>
public sealed class WeaponHeightConfig
{
    public float generalMoveHeight = 4, generalAttackHeight = 4, backwardMoveHeight = 4;
}
