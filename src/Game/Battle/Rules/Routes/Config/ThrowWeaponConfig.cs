namespace Kelto;

public sealed class ThrowWeaponConfig
{
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();

    /// <summary>Part of the jump in which the unit turns to its target, and part in which it turns back, in percent.</summary>
    public int attackBeforeRotatePercent, attackAfterRotatePercent;

    public float weaponLength = 1;
}
