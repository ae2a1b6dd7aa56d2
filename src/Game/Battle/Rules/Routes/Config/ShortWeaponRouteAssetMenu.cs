/*
 * Stores short weapon settings as a data asset, with the defaults of ShortWeaponConfig.
 */
namespace Kelto.AssetMenu;

public sealed class ShortWeaponRouteAssetMenu : CharacterRouteAssetMenu
{
    public ShortWeaponConfig shortWeaponConfig = new();
}
