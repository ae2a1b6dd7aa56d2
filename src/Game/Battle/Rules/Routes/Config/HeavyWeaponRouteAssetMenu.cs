/*
 * Stores heavy weapon settings as a data asset, with the defaults of HeavyWeaponConfig.
 */
namespace Kelto.AssetMenu;

public sealed class HeavyWeaponRouteAssetMenu : CharacterRouteAssetMenu
{
    public HeavyWeaponConfig heavyWeaponConfig = new();
}
