/*
 * Stores the pole weapon route values that AssetMenuTools exchanges with PoleRouteParameter.
 */
namespace Kelto.Editors.Rigs;

public sealed class PoleWeaponAssetMenu : CharacterBaseAssetMenu
{
    public PoleWeaponConfig poleWeaponConfig = new();
}
