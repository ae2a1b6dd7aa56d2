/*
 * Stores the small arms route values that AssetMenuTools exchanges with SmallRouteParameter.
 */
namespace Kelto.Editors.Rigs;

public sealed class SmallArmsAssetMenu : CharacterBaseAssetMenu
{
    public SmallArmsConfig smallArmsConfig = new();
}
