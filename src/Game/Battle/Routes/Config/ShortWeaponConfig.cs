namespace Kelto;

public sealed class ShortWeaponConfig
{
    public PedalWallConfig pedalWallConfig = new();
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();
    public CloseRangeConfig closeRangeConfig = new();

    /// <summary>How near a wall must be to be run up, and a target to be run at without a hop.</summary>
    public float pedalWallOccurDis = 1, closeRangeOccurDis = 2;

    public float weaponLength = 1;
}
