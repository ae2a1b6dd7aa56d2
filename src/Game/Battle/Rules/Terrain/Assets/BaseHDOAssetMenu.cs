/*
 * Builds the visible part of a terrain object as a new root named after the asset, with one child
 * group per list that holds the placed copies; an empty list still gives its group.
 */
namespace Kelto.AssetMenu;

/// <summary>The visible parts of a terrain object.</summary>
public sealed class BaseHDOAssetMenu : DataAsset
{
    public List<CustomTransformPrefab> HDObjects = [];
    public List<CustomTransformPrefab> Decorations = [];
    public List<CustomTransformPrefab> Effects = [];

    public SceneObject CreateGOInstance()
    {
        var root = new SceneObject(Name);
        CustomTransformPrefab.CreateCustomObject(root, "HDObjects", HDObjects);
        CustomTransformPrefab.CreateCustomObject(root, "Decorations", Decorations);
        CustomTransformPrefab.CreateCustomObject(root, "Effects", Effects);
        return root;
    }
}
