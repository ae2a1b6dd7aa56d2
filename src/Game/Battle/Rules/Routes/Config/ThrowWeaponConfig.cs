namespace Kelto;

public sealed class ThrowWeaponConfig
{
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();

    /// <summary>
    /// Duration of the unit's turns during its jump, in percent: the turn to the target, as a part of the way up, and the turn before the landing, as a part of
    /// the way down.
    /// </summary>
    public int attackBeforeRotatePercent, attackAfterRotatePercent;

    public float weaponLength = 1;
}
