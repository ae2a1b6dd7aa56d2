/*
 * Stores the heavy weapon route values that AssetMenuTools exchanges with HeavyRouteParameter.
 */
namespace Kelto.Editors.Rigs;

public sealed class HeavyWeaponAssetMenu : CharacterBaseAssetMenu
{
    public HeavyWeaponConfig heavyWeaponConfig = new();
}
