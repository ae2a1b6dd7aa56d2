namespace Kelto;

/// <summary>
/// Table of lines that units say, by place, occasion and closeness to the player. <c>voice</c> and <c>moods</c> (facial expressions on the main screen) contain
/// one entry for each line in <c>generallines</c>. <c>sbFavLevel</c> and <c>skin</c> are the conditions under which the collection shows the lines.
/// </summary>
[LoadedAt(LoadTime.MainScene)]
public class TalkLinePreset : Preset<TalkLinePreset>
{
    static readonly Dictionary<(int, TalkLineScene, TalkLineState, TalkLineRelationShip), TalkLinePreset> lines = [];

    public int characterPresetID;
    public TalkLineScene scene;
    public TalkLineState state;
    public TalkLineRelationShip relationship;
    public string type = "";
    public string[] generallines = [], voice = [], moods = [];
    public int sbFavLevel, skin;

    protected override string? FileName => "TalkLines";

    public TalkLinePreset? GetTalkLinePreset(int characterPresetID, TalkLineScene scene, TalkLineState state, TalkLineRelationShip relationship)
        => lines.GetValueOrDefault((characterPresetID, scene, state, relationship));

    protected override void BuildPool()
    {
        lines.Clear();
        foreach (var row in Datas) lines[(row.characterPresetID, row.scene, row.state, row.relationship)] = row;
    }
}
