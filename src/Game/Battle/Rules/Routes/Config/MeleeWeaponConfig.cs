namespace Kelto;

/// <summary>Movement settings that all weapons for close combat share.</summary>
public abstract class MeleeWeaponConfig
{
    public PedalWallConfig pedalWallConfig = new();
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();

    /// <summary>Maximum distance to a wall that the unit runs up, and maximum distance to a target that it attacks without a jump, in world units.</summary>
    public float pedalWallOccurDis = 1, closeRangeOccurDis = 2;

    public float weaponLength = 1;
}
