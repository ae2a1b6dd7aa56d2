using Kelto.Editors.Plots;

namespace Kelto.Editors;

/// <summary>
/// Layout of the panel for one line. It shows the fields of one character slot at a time, and either one text for all personalities or one for each.
/// </summary>
public sealed class PlotPanel : Component
{
    const string Order = "DBACE";
    const float PlaceWidth = 132, LampEdge = 96, WarningEdge = 6, RowHeight = 36;

    static readonly Color usual = Color.Parse("#fbf1dc"), wrong = Color.Parse("#ff9a80");

    /// <summary>Fields of a character slot that are visible only while the slot is selected.</summary>
    static readonly string[] rows = ["Chosen", "Label", "InputField", "Folder", "Face", "TeamMateTalk", "Act", "ActTime", "Effect"];

    static readonly string[] fileNames = ["滑入", "音樂", "語音"], temperNames = ["溫和", "活潑", "自然", "冷淡", "傲氣"];
    static readonly Vector2[] filePlaces = [new(356, -395), new(30, -431), new(356, -431)];

    [Authored] public Text title = null!;
    [Authored] public SceneObject missing = null!;
    [Authored] public Text missingText = null!;
    [Authored] public List<SceneObject> actors = [];
    [Authored] public List<SceneObject> leaders = [];
    [Authored] public List<SceneObject> files = [];
    [Authored] public Toggle forAll = null!;
    [Authored] public Toggle byTemper = null!;
    [Authored] public SceneObject general = null!;
    [Authored] public List<SceneObject> tempers = [];
    [Authored] public List<SceneObject> answers = [];

    /// <summary>Index of the selected character slot; 0 is slot A.</summary>
    public int Chosen { get; private set; }

    /// <summary>Selects the slot of the speaker and shows the kind of text that the line has.</summary>
    public void Open(Pharagraphs node)
    {
        Choose(node.actor == "" ? 0 : node.actor[0] - 'A');
        (ParagraphFaults.IsByPersonality(node) ? byTemper : forAll).IsOn = true;
    }

    public void Show(Pharagraphs node)
    {
        var (faults, marked) = (ParagraphFaults.Count(node), ParagraphFaults.Find(node).ToHashSet());
        title.Value = $"對話編號: {(node.pharagraphsID == 0 && byTemper.IsOn ? "P" : node.pharagraphsID)}";
        missing.ActiveSelf = faults > 0;
        missingText.Value = $"還缺 {faults} 項";
        foreach (var (i, actor) in actors.Index())
        {
            var (place, letter) = (TalkEditorTools.Places[i], actor.Child(ButtonOf(i) + "/Letter")!.Get<Text>()!);
            letter.Color = marked.Contains($"Actor_{place}/Effect") ? wrong : usual;
            // A member of the player's team has no picture, so show who is in the slot.
            var member = $"{node.Get<Pharagraphs.TeamMateTalk>(place + "teamMateTalk")}";
            letter.Value = $"{place} {Names.Team.FirstOrDefault(team => team.Value == member).Key}";
        }
    }

    protected override void OnCreated()
    {
        foreach (var (i, actor) in actors.Index())
        {
            var left = Order.IndexOf((char)('A' + i)) * PlaceWidth;
            Move(actor.Child(ButtonOf(i))!, left);
            Move(actor.Child("Choose")!, left);
            Move(actor.Child("Chosen")!, left);
            Move(actor.Child("Light")!, left + LampEdge);
            Move(actor.Child("Error")!, left + WarningEdge);
            actor.Child("Choose")!.Get<Button>()!.Clicked = () => Choose(i);
        }
        foreach (var (i, file) in files.Index())
            (file.Rect.AnchoredPosition, file.Child("Label")!.Get<Text>()!.Value) = (filePlaces[i], fileNames[i]);
        foreach (var (i, temper) in tempers.Index())
            (temper.Rect.AnchoredPosition, temper.Child("Label")!.Get<Text>()!.Value) = (new Vector2(0, -i * RowHeight), temperNames[i]);
        foreach (var (i, answer) in answers.Index()) answer.Rect.AnchoredPosition = new Vector2(30, -761 - i * RowHeight);
        forAll.Changed += _ => ShowTexts();
        byTemper.Changed += _ => ShowTexts();
        ShowTexts();
        Choose(0);

        static void Move(SceneObject part, float left) => part.Rect.AnchoredPosition = part.Rect.AnchoredPosition with { X = left };
    }

    static string ButtonOf(int place) => TalkEditorTools.Places[place] + "_CG_Background";

    /// <summary>Selects a character slot. The picture of a slot can only be changed after the slot was selected.</summary>
    void Choose(int place)
    {
        Chosen = place;
        foreach (var (i, actor) in actors.Index())
        {
            foreach (var row in rows) actor.Child(row)!.ActiveSelf = i == place;
            actor.Child("Choose")!.ActiveSelf = i != place;
        }
        foreach (var (i, leader) in leaders.Index()) leader.ActiveSelf = i == place;
    }

    void ShowTexts()
    {
        general.ActiveSelf = forAll.IsOn;
        foreach (var temper in tempers) temper.ActiveSelf = byTemper.IsOn;
    }
}
