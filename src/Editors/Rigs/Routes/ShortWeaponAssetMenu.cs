/*
 * Stores the short weapon route values that AssetMenuTools exchanges with ShortRouteParameter.
 */
namespace Kelto.Editors.Rigs;

public sealed class ShortWeaponAssetMenu : CharacterBaseAssetMenu
{
    public ShortWeaponConfig shortWeaponConfig = new();
}
