namespace Kelto;

/// <summary>How units move and land in battles, and what the player sees of it. Each unit has a weapon's record of its own; those here are what new ones begin with.</summary>
public sealed class BattleRouteConfig : DataAsset
{
    public AllWeaponConfig allWeaponConfig = new();
    public PoleWeaponConfig poleWeaponConfig = new();
    public ThrowWeaponConfig throwWeaponConfig = new();
    public ShortWeaponConfig shortWeaponConfig = new();
    public SmallArmsConfig smallArmsConfig = new();
    public HeavyWeaponConfig heavyWeaponConfig = new();
    public AnotherConfig anotherConfig = new();
    public BattleCameraConfig BattleCameraConfig = new();
}
