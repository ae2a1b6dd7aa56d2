namespace Kelto;

public sealed class ThrowWeaponConfig
{
    public WeaponHeightConfig weaponHeightConfig = new();
    public WeaponSpeedConfig weaponSpeedConfig = new();

    /// <summary>
    /// The unit turns toward the target before it throws, and into its final direction afterwards. <c>attackBeforeRotatePercent</c> is the duration of the
    /// first turn, in percent of the way up in its jump. <c>attackAfterRotatePercent</c> is that of the second turn, in percent of the way down.
    /// </summary>
    public int attackBeforeRotatePercent, attackAfterRotatePercent;

    public float weaponLength = 1;
}
