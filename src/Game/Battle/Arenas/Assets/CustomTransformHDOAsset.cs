/*
 * Pairs a placement with the height object that an arena builds there.
 */
namespace Kelto.AssetMenu;

public sealed class CustomTransformHDOAsset : CustomTransform
{
    public CompletedHDOAssetMenu hdoAssetMenu = null!;
}
