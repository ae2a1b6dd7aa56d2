using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Describes a terrain object on which units can stand, in a content file. Its children are the visible objects.</summary>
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
