/*
 * Builds the scene objects of one arena from its authored data, and remembers the latest ones so
 * that the Release methods can destroy them. CreateBackgroundAssets nests the base scenery and the
 * placed height objects under one root, while CreateCharactersPositions makes numbered markers for
 * both sides. The static Find methods get the groups back by the child names that the Create
 * methods give them, so a name has to change in both places.
 */
namespace Kelto.AssetMenu;

/// <summary>A complete arena: ground and scenery, start positions of both sides, terrain objects, and camera settings.</summary>
public sealed class CompletedBSAssetMenu : DataAsset
{
    public BaseBSAssetMenu baseAssetMenu = null!;
    public List<CustomTransform> Sabrels = [];
    public List<CustomTransform> Enemys = [];
    public List<CustomTransformHDOAsset> HDObjects = [];
    public SceneObject CameraData = null!;

    /// <summary>
    /// The objects that this arena has created for the current battle: camera settings, scenery and start positions. Null before they are created.
    /// </summary>
    public CameraData? CameraDataInstance;
    public SceneObject? BackGroundAssets;
    public SceneObject? CharacterGroup;

    public SceneObject CreateBackgroundAssets()
    {
        var root = new SceneObject("BackgroundAssets_" + Name);
        baseAssetMenu.CreateBackgroundAssets().Transform.SetParent(root.Transform, keepWorld: false);
        var placement = new SceneObject("HDO Placement", root);
        foreach (var entry in HDObjects)
        {
            var built = entry.hdoAssetMenu.CreateGOInstance();
            built.Transform.SetParent(placement.Transform, keepWorld: false);
            // The object already hangs below the placement root when its own position is applied.
            entry.Place(built);
        }
        return BackGroundAssets = root;
    }

    /// <summary>Creates a marker object at the start position of each unit.</summary>
    public SceneObject CreateCharactersPositions()
    {
        CharacterGroup = new SceneObject("Characters");
        CreateCharacterPositions(CharacterGroup, "Sabrels", "Player", Sabrels);
        CreateCharacterPositions(CharacterGroup, "Enemys", "Enemy", Enemys);
        return CharacterGroup;
    }

    /// <summary>
    /// Makes one marker per entry in list order: the third entry of Enemys becomes Enemy3 with
    /// number 3. Without a parent it creates nothing and returns an empty list.
    /// </summary>
    public static List<SceneObject> CreateCharacterPositions(SceneObject? topGO, string groupName, string childName, List<CustomTransform> customTList)
    {
        if (topGO is null) return [];
        var group = new SceneObject(groupName, topGO);
        // The list is filled at once, so each marker is created exactly once. A lazy query would
        // create new markers each time somebody enumerated it.
        return [.. customTList.Select((position, index) =>
        {
            var marker = new SceneObject($"{childName}{index + 1}", group);
            position.Place(marker);
            marker.Add<IDNumber>().number = index + 1;
            return marker;
        })];
    }

    public SceneObject CreateCamera() => baseAssetMenu.CreateCamera();

    /// <summary>
    /// The prefab needs a CameraData component, which is returned and also kept in
    /// CameraDataInstance.
    /// </summary>
    public CameraData CreateCameraData() => CameraDataInstance = CustomTransformPrefab.Instantiate(CameraData).Get<CameraData>()!;

    public void ReleaseBackgroundAssets() => BackGroundAssets.OrNull()?.Destroy();

    public void ReleaseCharactersPositions() => CharacterGroup.OrNull()?.Destroy();

    public static Transform? FindSBsRootTransform(SceneObject charactersRoot) => charactersRoot.Child("Sabrels")?.Transform;

    public static Transform? FindEnemysRootTransform(SceneObject charactersRoot) => charactersRoot.Child("Enemys")?.Transform;

    /// <summary>
    /// Unlike the two methods above, which return null without their group, this one requires a
    /// child named Enemys.
    /// </summary>
    public static List<SceneObject> FindEnemys(SceneObject charactersRoot)
        => [.. charactersRoot.Child("Enemys")!.Transform.Children.Select(child => child.Object)];

    public static SceneObject? FindHDOsRoot(SceneObject completedBSInstance) => completedBSInstance.Child("HDO Placement");
}
