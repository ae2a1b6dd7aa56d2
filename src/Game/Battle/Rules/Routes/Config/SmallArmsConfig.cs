namespace Kelto;

public sealed class SmallArmsConfig : MeleeWeaponConfig
{
    public CloseRangeConfig closeRangeConfig = new();

    /// <summary>Speed of the unit between two targets.</summary>
    public float comboSpeed = 10;
}
