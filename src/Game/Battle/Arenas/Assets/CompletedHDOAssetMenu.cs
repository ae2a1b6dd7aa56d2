/*
 * Turns an authored terrain object into one scene object. The root carries the tag, layer,
 * collider and optional battle event, all taken from one CustomCollider, and the visible objects
 * hang below it.
 */
namespace Kelto.AssetMenu;

/// <summary>A piece of terrain on which one stands higher, placed by an arena or called up in battle.</summary>
public sealed class CompletedHDOAssetMenu : DataAsset
{
    public BaseHDOAssetMenu baseAssetMenu = null!;
    public CustomCollider collider = new();

    public SceneObject CreateGOInstance()
    {
        // Tag and layer are found by the names of the enum values, such as HighStandBy and
        // MovableObject1, so renaming a value changes them too.
        var root = new SceneObject(Name) { Tag = $"{collider.standType}", Layer = Layers.Number($"{collider.heightLevel}") };
        baseAssetMenu.CreateGOInstance().Transform.SetParent(root.Transform, keepWorld: false);
        // Has to follow the parenting above, because it searches below the root.
        foreach (var shape in root.GetAllBelow<ModelRenderer>()) shape.TakesProjections = true;
        AddCollider(root);
        if (collider.eventType == BattleEventType.NULL) return root;

        var battleEvent = root.Add<BattleEvent>();
        (battleEvent.type, battleEvent.timing, battleEvent.utilityID) = (collider.eventType, collider.eventTiming, collider.utilityID);
        return root;
    }

    /// <summary>
    /// A box uses only center and size, a cylinder only center, radius and height.
    /// </summary>
    void AddCollider(SceneObject root)
    {
        if (collider.colliderType == ColliderType.Box)
        {
            var box = root.Add<BoxHDO>();
            (box.center, box.size) = (collider.center, collider.size);
        }
        else if (collider.colliderType == ColliderType.Cylinder)
        {
            var cylinder = root.Add<CylinderHDO>();
            (cylinder.center, cylinder.radius, cylinder.height) = (collider.center, collider.radius, collider.height);
        }
    }
}
