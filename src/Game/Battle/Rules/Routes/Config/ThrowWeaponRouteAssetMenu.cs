/*
 * Stores throwing weapon settings as a data asset, with the defaults of ThrowWeaponConfig.
 */
namespace Kelto.AssetMenu;

public sealed class ThrowWeaponRouteAssetMenu : CharacterRouteAssetMenu
{
    public ThrowWeaponConfig throwWeaponConfig = new();
}
