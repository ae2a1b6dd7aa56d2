namespace Kelto;

public sealed class ThrowWeaponConfig
{
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();

    /// <summary>The share of the leap in which the unit turns to its target, and back, in percent.</summary>
    public int attackBeforeRotatePercent, attackAfterRotatePercent;

    public float weaponLength = 1;
}
