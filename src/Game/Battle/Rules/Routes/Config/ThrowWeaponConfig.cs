namespace Kelto;

public sealed class ThrowWeaponConfig
{
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();

    /// <summary>
    /// How long the unit rotates during its jump: toward the target, in percent of the way up, and into its final direction, in percent of the way down.
    /// </summary>
    public int attackBeforeRotatePercent, attackAfterRotatePercent;

    public float weaponLength = 1;
}
