namespace Kelto.AssetMenu;

/// <summary>A piece of terrain on which one stands higher, placed by an arena or called up in battle.</summary>
public sealed class CompletedHDOAssetMenu : DataAsset
{
    public BaseHDOAssetMenu baseAssetMenu = null!;
    public CustomCollider collider = new();

    public SceneObject CreateGOInstance()
    {
        var root = new SceneObject(Name);
        baseAssetMenu.CreateGOInstance().Transform.SetParent(root.Transform, keepWorld: false);
        foreach (var shape in root.GetAllBelow<ModelRenderer>()) shape.TakesProjections = true;
        collider.AddTo(root);
        return root;
    }
}
