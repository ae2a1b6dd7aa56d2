/*
 * Stores the throw weapon route values that AssetMenuTools exchanges with ThrowRouteParameter.
 */
namespace Kelto.Editors.Rigs;

public sealed class ThrowWeaponAssetMenu : CharacterBaseAssetMenu
{
    public ThrowWeaponConfig throwWeaponConfig = new();
}
