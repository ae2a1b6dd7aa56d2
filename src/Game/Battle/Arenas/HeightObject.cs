using Kelto.AssetMenu;

namespace Kelto;

/// <summary>The page on which content describes a piece of terrain to stand on; what is below it is what one sees.</summary>
public sealed class HeightObject : RecordPage
{
    [Authored] public CustomCollider collider = null!;

    public override DataAsset MakeRecord() => new CompletedHDOAssetMenu
    {
        Name = Name,
        baseAssetMenu = new BaseHDOAssetMenu { Name = Name + "_base", HDObjects = Arena.MakeAll(Transform.Children) },
        collider = collider,
    };
}
