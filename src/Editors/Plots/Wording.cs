using System.Collections.Immutable;
using System.Globalization;
using System.Text.RegularExpressions;
using static Kelto.Pharagraphs;

namespace Kelto.Editors.Plots;

/// <summary>Describes one line in the words of a script: directions, speaker and text.</summary>
sealed partial class Wording
{
    static readonly string[] places = ["A", "B", "C", "D", "E"];

    readonly Pharagraphs node;
    readonly Names names;
    readonly Stage stage;
    readonly string nearby;
    readonly List<string> manner = [];

    /// <param name="words">Speaker and text; null if each personality has its own text.</param>
    /// <param name="before">State of the scene before the line.</param>
    /// <param name="spot">Position in the editor's graph; null for the default position.</param>
    /// <param name="nearby">Old rows of the line. If there are several words for a thing, the one in these rows is used.</param>
    /// <param name="speakerBefore">Speaker of the line in the previous script, whatever name was displayed; null for a new line.</param>
    public Wording(Pharagraphs node, Words? words, Scene before, Vector2? spot, Names names, string nearby, string? speakerBefore)
    {
        (this.node, this.names, this.nearby) = (node, names, nearby);
        stage = new Stage(names, static (_, _) => { }) { Scene = before };
        Text = words?.Text ?? "";

        if (node.background != stage.Scene.Background) Direct("景 " + Place(node.background));
        if (node.BGM != stage.Scene.Music) Direct("樂 " + Word(Subject.Music, node.BGM));
        var (people, faces) = FindPeople();
        if (!people.SequenceEqual(stage.Scene.People)) Direct($"臺 {Stand(people)}".TrimEnd());

        var name = words?.Name ?? "";
        var speaker = FindSpeaker(people, name, speakerBefore);
        var who = speaker != default ? people[speaker] : IsKnown(name) ? name : "";
        if (IsOffstage(who, people)) manner.Add(Stage.Offstage);
        if (node.actor != $"{stage.Scene.PlaceOf(who)}")
            Direct($"亮 {string.Join(' ', node.actor.Select(place => people.GetValueOrDefault(place, $"{place}")))}".TrimEnd());
        TellOfFaces(faces, who);
        TellOfPlaces(speaker);
        TellOfMoment(who, spot);
        TellOfLoudness();

        var shown = Names.Team.ContainsKey(who) ? "" : who;
        Speaker = $"{who}{(name == shown ? "" : "／" + name)}{(manner.Count > 0 ? $"（{string.Join(' ', manner)}）" : "")}：";
    }

    /// <summary>Directions for this line, without their "@".</summary>
    public List<string> Directions { get; } = [];

    public string Speaker { get; }

    public string Text { get; private set; }

    /// <summary>Returns what a direction changes, such as the background. A new direction replaces the old one with the same subject.</summary>
    public static string SubjectOf(string direction)
        => direction.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) switch
        {
            [("臉" or "演" or "效") and var kind, var who, ..] => $"{kind} {who}", [var kind, ..] => kind, _ => "",
        };

    void Direct(string direction)
    {
        Directions.Add(direction);
        stage.Direct(direction.Split(' '), 1);
    }

    string Word(Subject subject, string key) => names.Word(subject, key, nearby) ?? names.Learn(subject, key);

    string Place(string background)
    {
        if (names.Word(Subject.Places, background, nearby) is { } place) return place;
        var cut = background.LastIndexOf('_');
        return cut > 0 && names.Word(Subject.Places, background[..cut], nearby) is { } drawn && names.Word(Subject.Hours, background[(cut + 1)..]) is { } hour
            ? $"{drawn} {hour}" : names.Learn(Subject.Places, background);
    }

    (ImmutableSortedDictionary<char, string> People, Dictionary<string, string> Faces) FindPeople()
    {
        var (people, faces) = (ImmutableSortedDictionary<char, string>.Empty, new Dictionary<string, string>());
        foreach (var place in places)
            if (node.Get<TeamMateTalk>(place + "teamMateTalk") is not TeamMateTalk.NoTeamMate and var member)
                people = people.Add(place[0], Names.Team.First(one => one.Value == $"{member}").Key);
            else if (node.Get<string>(place + "_CG") is { Length: > 0 } picture)
            {
                var (who, face) = names.WhoIs(picture);
                if (names.Drawing(who) is null) names.Learn(Subject.People, who);
                people = people.Add(place[0], who);
                faces[who] = face;
            }
        return (people, faces);
    }

    static string Stand(ImmutableSortedDictionary<char, string> people)
        => string.Join(' ', Stage.Spread.First(spread => people.Keys.All(spread.Contains)).Select(place => people.GetValueOrDefault(place, "-")));

    /// <summary>
    /// Finds the speaker among the highlighted characters: the one with the displayed name, else the speaker of the previous script, else the first.
    /// </summary>
    /// <returns>Letter of the speaker's slot; <c>default</c> if no character is highlighted.</returns>
    char FindSpeaker(ImmutableSortedDictionary<char, string> people, string name, string? before)
    {
        var lit = node.actor.Where(people.ContainsKey).ToList();
        var named = lit.Find(place => people[place] == name);
        if (named == default) named = lit.Find(place => people[place] == before);
        return named == default ? lit.FirstOrDefault() : named;
    }

    bool IsKnown(string name) => name == Names.Player || names.Drawing(name) is not null || names.Has(Subject.Unseen, name);

    /// <summary>Returns true if the speaker has a picture but is not visible in this line.</summary>
    bool IsOffstage(string who, ImmutableSortedDictionary<char, string> people)
        => names.Drawing(who) is not null && !people.ContainsValue(who) && !stage.Scene.Painted.Contains(who);

    void TellOfFaces(Dictionary<string, string> faces, string speaker)
    {
        foreach (var (who, face) in faces)
            if (who == speaker)
            {
                if (face != "") manner.Add(Word(Subject.Faces, face));
            }
            else if (face != stage.Scene.Faces.GetValueOrDefault(who, ""))
                Direct($"臉 {who} {(face == "" ? "" : Word(Subject.Faces, face))}".TrimEnd());
    }

    void TellOfPlaces(char speaker)
    {
        foreach (var place in places)
        {
            if (node.Get<CG_act>(place + "_CG_Act") is not CG_act.Null and var act)
            {
                var (word, seconds) = (Word(Subject.Acts, $"{act}"), (node.Get<float>(place + "_Act_Time")).ToString(CultureInfo.InvariantCulture));
                if (place[0] == speaker && names.All(Subject.Acts, word) is [_, var usual] && usual == seconds) manner.Add(word);
                else Direct($"演 {place} {word} {seconds}");
            }
            if (node.Get<string>(place + "_Effect") is { Length: > 0 } effect)
                Direct($"效 {place} {effect} {Names.Spots.FirstOrDefault(spot => spot.Value == $"{node.Get<EffectPosition>(place + "EffectPosition")}").Key}".TrimEnd());
        }
    }

    void TellOfMoment(string who, Vector2? spot)
    {
        if (node.voice != "")
        {
            var sung = names.Has(Subject.People, who) && node.voice.StartsWith(names.Drawing(who) + "_") ? names.Word(Subject.Voices, node.voice[(names.Drawing(who)!.Length + 1)..]) : null;
            if (sung is not null) manner.Add(sung);
            else Direct("聲 " + Word(Subject.Sounds, node.voice));
        }
        if (node.slidePicture != "") Direct("圖 " + Word(Subject.Pictures, node.slidePicture));
        if (node.screenEffect != ScreenEffect.Null) Direct("幕 " + Word(Subject.Effects, $"{node.screenEffect}"));
        if (node.screenShake) Direct("震");
        if (node.talkEvent != TalkEvent.Null) Direct($"事 {Names.Events.First(one => one.Value == $"{node.talkEvent}").Key} {node.eventID}");
        var leaders = new[] { (node.AisLeader, "A"), (node.BisLeader, "B"), (node.CisLeader, "C") }.Where(static mark => mark.Item1).Select(static mark => mark.Item2);
        if (leaders.Any()) Direct("首 " + string.Join(' ', leaders));
        if (spot is { } at) Direct($"位 {at.X:0} {at.Y:0}");
    }

    void TellOfLoudness()
    {
        if (Loud().Match(Text) is not { Success: true } loud || names.Word(Subject.Loudness, loud.Groups[1].Value) is not { } loudness) return;
        manner.Add(loudness);
        Text = loud.Groups[2].Value;
    }

    [GeneratedRegex(@"^<size=(\d+)>([^<]+)</size>$")]
    private static partial Regex Loud();
}
