using Kelto.AssetMenu;

namespace RTE.BattleSceneEditor;

/// <summary>Height object in the scene, with the template and the data asset from which it was created.</summary>
public struct BSEObjectStruct
{
    public SceneObject prefab;
    public SceneObject instance;
    public CompletedHDOAssetMenu assetMenu;
}
