namespace Kelto.AssetMenu;

/// <summary>
/// Full-body portrait of a unit, with its position and scale on each screen. Screens without values of their own use those of the main screen.
/// </summary>
public sealed class FullBodyCGAssetMenu : DataAsset
{
    /// <summary>Asset name of the static image. The name of the animated portrait begins with it, too.</summary>
    public string name = "";
    public CharacterCGType type;

    public Vector3 mainSceneOffset, mainSceneImageScale = Vector3.One;

    /// <summary>Position of the unit's text bubble on the main screen.</summary>
    public Vector3 mainSceneTalkUIOffect;

    public Vector3 talkSceneOffset, talkSceneImageScale = Vector3.One;
    public Vector3 _characterInfoUIOffset, _characterInfoUIImageScale = Vector3.One;
    public Vector3 _battleEndUIOffset, _battleEndUIScale = Vector3.One;
    public Vector3 _illustrationUIOffset, _illustrationUIScale = Vector3.One;
    public Vector3 _characterGetUIOffset, _characterGetUIScale = new(0.75f, 0.75f, 1);

    public Vector3 characterInfoUIOffset => OffsetOrDefault(_characterInfoUIOffset);

    public Vector3 characterInfoUIImageScale => ScaleOrDefault(_characterInfoUIImageScale);

    public Vector3 battleEndUIOffset => OffsetOrDefault(_battleEndUIOffset);

    public Vector3 battleEndUIScale => ScaleOrDefault(_battleEndUIScale);

    public Vector3 illustrationUIOffset => OffsetOrDefault(_illustrationUIOffset);

    public Vector3 illustrationUIScale => ScaleOrDefault(_illustrationUIScale);

    public Vector3 characterGetUIOffset => _characterGetUIOffset;

    public Vector3 characterGetUIScale => _characterGetUIScale;

    Vector3 OffsetOrDefault(Vector3 offset) => offset == Vector3.Zero ? mainSceneOffset : offset;

    Vector3 ScaleOrDefault(Vector3 scale) => scale == Vector3.One ? mainSceneImageScale : scale;
}
