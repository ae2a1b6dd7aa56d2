/*
 * Creates the scenery and start positions of an arena as soon as it is constructed, and keeps
 * references to the parts that are looked up later. The building itself is left to
 * CompletedBSAssetMenu. Release drops that asset, after which ReleaseCharacterPositions does
 * nothing and the Create methods can no longer work, so Release belongs last.
 */
using Kelto.AssetMenu;

namespace Kelto;

/// <summary>The objects of the current arena in the scene.</summary>
public sealed class BattleSceneData
{
    CompletedBSAssetMenu? m_assetMenu;

    public BattleSceneData(CompletedBSAssetMenu assetMenu)
    {
        m_assetMenu = assetMenu;
        CreateBackgroundAssets();
        CreateCharacterPositions();
    }

    public SceneObject? BattleFieldRoot { get; private set; }

    public SceneObject? CharacterRoot { get; private set; }

    public SceneObject? SabrelsRoot { get; private set; }

    public SceneObject? EnemysRoot { get; private set; }

    public SceneObject? HDOsRoot { get; private set; }

    public SceneObject? BaseBattleField { get; private set; }

    public BattleMapSetting? BattleMapSetting { get; private set; }

    /// <summary>Radius of the area in which units can stand, in world units.</summary>
    public float BattleRadius { get; private set; }

    public SceneObject? GroundObject { get; private set; }

    public CompletedBSAssetMenu? GetAssetMenu() => m_assetMenu;

    public void CreateBackgroundAssets()
    {
        BattleFieldRoot = m_assetMenu!.CreateBackgroundAssets();
        // Found by name: the root of the base scenery must bear the name of its asset.
        BaseBattleField = BattleFieldRoot.Child(m_assetMenu.baseAssetMenu.Name);
        // Looked up after the scenery is built. An instance must exist by now, because the radius
        // is read from it.
        BattleMapSetting = Kelto.BattleMapSetting.GetInstance();
        BattleRadius = BattleMapSetting!.BattleRadius;
        // The first direct child on the layer Ground counts as the ground; without one, this is
        // null.
        GroundObject = BaseBSAssetMenu.FindGroundObjectsRoot(BaseBattleField!)!.Transform.Children.FirstOrDefault(static piece => piece.Object.Layer == Layers.GetIndex("Ground"))?.Object;
        HDOsRoot = CompletedBSAssetMenu.FindHDOsRoot(BattleFieldRoot);
    }

    public void CreateCharacterPositions()
    {
        CharacterRoot = m_assetMenu!.CreateCharactersPositions();
        EnemysRoot = CompletedBSAssetMenu.FindEnemysRootTransform(CharacterRoot)?.Object;
        SabrelsRoot = CompletedBSAssetMenu.FindSBsRootTransform(CharacterRoot)?.Object;
    }

    /// <summary>
    /// Makes a separate, activated copy under the given parent. It does not go through the asset's
    /// CreateCameraData, so CameraDataInstance stays unchanged.
    /// </summary>
    public CameraData CreateCameraData(Transform parent)
    {
        var camera = CustomTransformPrefab.Instantiate(m_assetMenu!.CameraData, parent.Object);
        camera.ActiveSelf = true;
        return camera.Get<CameraData>()!;
    }

    /// <summary>
    /// The name is that of the CompletedHDOAssetMenu, which gives it to its root object.
    /// </summary>
    public SceneObject? FindHeightDifferenceSceneObject(string name) => HDOsRoot?.Child(name);

    public void ReleaseBackgroundAssets() => BattleFieldRoot.OrNull()?.Destroy();

    public void ReleaseCharacterPositions() => m_assetMenu?.ReleaseCharactersPositions();

    public void Release() => m_assetMenu = null;

    /// <summary>Clears the references to the objects. The objects themselves are destroyed with their scene.</summary>
    public void Destory() => (BattleFieldRoot, CharacterRoot, HDOsRoot, BaseBattleField, BattleMapSetting) = (null, null, null, null, null);
}
