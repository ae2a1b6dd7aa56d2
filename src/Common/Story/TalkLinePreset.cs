namespace Kelto;

/// <summary>
/// What the units say, by place, occasion and how close they are to the player. <c>voice</c> belongs to <c>generallines</c>, line by line,
/// and so do <c>moods</c>, the faces that she makes on the main screen; <c>sbFavLevel</c> and <c>skin</c> say what shows the lines in the collection.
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
