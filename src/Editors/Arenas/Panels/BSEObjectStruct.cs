using Kelto.AssetMenu;

namespace RTE.BattleSceneEditor;

/// <summary>A height object that stands in the scene, and what it was made from.</summary>
public struct BSEObjectStruct
{
    public SceneObject prefab;
    public SceneObject instance;
    public CompletedHDOAssetMenu assetMenu;
}
