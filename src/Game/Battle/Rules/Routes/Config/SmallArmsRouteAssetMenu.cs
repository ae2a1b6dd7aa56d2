/*
 * Stores small arms settings as a data asset, with the defaults of SmallArmsConfig.
 */
namespace Kelto.AssetMenu;

public sealed class SmallArmsRouteAssetMenu : CharacterRouteAssetMenu
{
    public SmallArmsConfig smallArmsConfig = new();
}
