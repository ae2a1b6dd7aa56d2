namespace Kelto;

/// <summary>What the records of all weapons say with which one has to get near.</summary>
public abstract class MeleeWeaponConfig
{
    public PedalWallConfig pedalWallConfig = new();
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();

    /// <summary>How near a wall must be to be run up, and a target to be run at without a hop.</summary>
    public float pedalWallOccurDis = 1, closeRangeOccurDis = 2;

    public float weaponLength = 1;
}
