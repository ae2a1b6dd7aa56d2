namespace Kelto.AssetMenu;

/// <summary>A terrain object on which units can stand. It is part of an arena or is summoned during a battle.</summary>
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
