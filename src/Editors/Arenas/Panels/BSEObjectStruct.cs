using Kelto.AssetMenu;

namespace RTE.BattleSceneEditor;

/// <summary>
/// Height object in the scene (an object on which units can stand), with the template and the data asset from which it was created. Nothing in the game uses
/// it.
/// </summary>
public struct BSEObjectStruct
{
    public SceneObject prefab;
    public SceneObject instance;
    public CompletedHDOAssetMenu assetMenu;
}
