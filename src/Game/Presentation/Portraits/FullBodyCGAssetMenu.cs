namespace Kelto.AssetMenu;

/// <summary>How a unit is pictured from head to foot, and where she stands on each screen. What is not said there is as on the main screen.</summary>
public sealed class FullBodyCGAssetMenu : DataAsset
{
    /// <summary>The key of the still picture, and the beginning of the living one's.</summary>
    public string name = "";
    public CharacterCGType type;

    public Vector3 mainSceneOffset, mainSceneImageScale = Vector3.One;

    /// <summary>Where her words stand.</summary>
    public Vector3 mainSceneTalkUIOffect;

    public Vector3 talkSceneOffset, talkSceneImageScale = Vector3.One;
    public Vector3 _characterInfoUIOffset, _characterInfoUIImageScale = Vector3.One;
    public Vector3 _battleEndUIOffset, _battleEndUIScale = Vector3.One;
    public Vector3 _illustrationUIOffset, _illustrationUIScale = Vector3.One;
    public Vector3 _characterGetUIOffset, _characterGetUIScale = new(0.75f, 0.75f, 1);

    public Vector3 characterInfoUIOffset => OffsetOr(_characterInfoUIOffset);

    public Vector3 characterInfoUIImageScale => ScaleOr(_characterInfoUIImageScale);

    public Vector3 battleEndUIOffset => OffsetOr(_battleEndUIOffset);

    public Vector3 battleEndUIScale => ScaleOr(_battleEndUIScale);

    public Vector3 illustrationUIOffset => OffsetOr(_illustrationUIOffset);

    public Vector3 illustrationUIScale => ScaleOr(_illustrationUIScale);

    public Vector3 characterGetUIOffset => _characterGetUIOffset;

    public Vector3 characterGetUIScale => _characterGetUIScale;

    Vector3 OffsetOr(Vector3 own) => own == Vector3.Zero ? mainSceneOffset : own;

    Vector3 ScaleOr(Vector3 own) => own == Vector3.One ? mainSceneImageScale : own;
}
