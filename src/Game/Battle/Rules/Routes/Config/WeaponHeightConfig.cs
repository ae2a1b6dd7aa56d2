namespace Kelto;

/// <summary>How high a unit hops: on its way, at its target and back.</summary>
public sealed class WeaponHeightConfig
{
    public float generalMoveHeight = 4, generalAttackHeight = 4, backwardMoveHeight = 4;
}
