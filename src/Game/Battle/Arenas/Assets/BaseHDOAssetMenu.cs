/*
 * Builds the visible part of a height object: a new root named after the asset, to which each list
 * is added under its own group name. CompletedHDOAssetMenu adds the collider and the battle event.
 */
namespace Kelto.AssetMenu;

/// <summary>What one sees of a height object.</summary>
public sealed class BaseHDOAssetMenu : DataAsset
{
    public List<CustomTransformPrefab> HDObjects = [];
    public List<CustomTransformPrefab> Decorations = [];
    public List<CustomTransformPrefab> Effects = [];

    public SceneObject CreateGOInstance()
    {
        var root = new SceneObject(Name);
        BaseBSAssetMenu.CreateCustomObject(root, "HDObjects", HDObjects);
        BaseBSAssetMenu.CreateCustomObject(root, "Decorations", Decorations);
        BaseBSAssetMenu.CreateCustomObject(root, "Effects", Effects);
        return root;
    }
}
