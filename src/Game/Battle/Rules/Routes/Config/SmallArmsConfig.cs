namespace Kelto;

public sealed class SmallArmsConfig : MeleeWeaponConfig
{
    public CloseRangeConfig closeRangeConfig = new();

    /// <summary>From one target to the next.</summary>
    public float comboSpeed = 10;
}
