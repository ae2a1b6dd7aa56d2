namespace Kelto;

public sealed class SmallArmsConfig : MeleeWeaponConfig
{
    public CloseRangeConfig closeRangeConfig = new();

    /// <summary>Speed of the unit between two targets, in world units per second.</summary>
    public float comboSpeed = 10;
}
