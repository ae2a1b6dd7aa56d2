namespace Kelto.AssetMenu;

/// <summary>Where the full picture of a unit stands on each screen.</summary>
[Unbuilt]
public sealed class FullBodyCGAssetMenu : DataAsset
{
    public string name = "";
    public CharacterCGType type;
    public Vector3 mainSceneOffset, mainSceneImageScale = Vector3.One, mainSceneTalkUIOffect;
}
