using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Description of a terrain object in a content file. Units can stand on it. Its children are the visible objects.</summary>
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
