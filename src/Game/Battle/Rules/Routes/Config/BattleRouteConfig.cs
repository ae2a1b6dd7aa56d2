namespace Kelto;

/// <summary>
/// Settings for movement in battle and for its display. Each unit has a data asset with the settings of its own weapon. The weapon settings here are the start
/// values for new data assets.
/// </summary>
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
