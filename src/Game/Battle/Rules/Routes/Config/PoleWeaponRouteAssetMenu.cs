/*
 * Stores pole weapon settings as a data asset, with the defaults of PoleWeaponConfig.
 */
namespace Kelto.AssetMenu;

public sealed class PoleWeaponRouteAssetMenu : CharacterRouteAssetMenu
{
    public PoleWeaponConfig poleWeaponConfig = new();
}
