using System.Globalization;
using System.Text.RegularExpressions;

namespace Kelto.Editors.Plots;

/// <summary>Follows what is seen and heard from line to line. What is wrong is told with its row; the reading goes on.</summary>
public sealed partial class Stage(Names names, Action<int, string> fail)
{
    /// <summary>Spoken from beyond the stage.</summary>
    public const string Offstage = "幕後";

    /// <summary>Where so many people stand, from left to right. A is the middle.</summary>
    public static readonly string[] Spread = ["", "A", "BC", "DAE", "DBCE", "DBACE"];

    /// <summary>What directions have told of it so far.</summary>
    Line next = new();

    public Scene Scene { get; set; } = Scene.Empty;

    /// <summary>The row of a direction that waits for its line; 0 for none.</summary>
    public int Waiting => next.Row;

    /// <summary>Follows a direction.</summary>
    /// <returns>False where there is none of that kind.</returns>
    public bool Direct(string[] words, int row)
    {
        switch (words)
        {
            case ["臺", .. var people]: Place(people, row); break;
            case ["臉", var who, .. var face] when face.Length < 2:
                if (Scene.PlaceOf(who) is null) fail(row, $"{who} is not on the stage.");
                Scene = Scene with { Faces = face is [var look] ? Scene.Faces.SetItem(who, Find(Subject.Faces, look, row)) : Scene.Faces.Remove(who) };
                break;
            case ["景", var place, .. var hour] when hour.Length < 2:
                var painted = names.All(Subject.Places, place).Skip(1).ToArray();
                Scene = Scene with
                {
                    Place = Find(Subject.Places, place, row), Hour = hour is [var word] ? Find(Subject.Hours, word, row) : "",
                    Painted = painted, People = painted.Length > 0 ? Scene.Empty.People : Scene.People,
                };
                break;
            case ["樂", var music]: Scene = Scene with { Music = Find(Subject.Music, music, row) }; break;
            case ["聲", var sound]: Next(row).Sound = Find(Subject.Sounds, sound, row); break;
            case ["圖", var picture]: Next(row).Picture = Find(Subject.Pictures, picture, row); break;
            case ["幕", var effect]: Next(row).Effect = Find(Subject.Effects, effect, row); break;
            case ["震"]: Next(row).Shakes = true; break;
            case ["亮", .. var places]: Next(row).Lit = string.Concat(places.Select(place => Letter(place, row)).Order()); break;
            case ["首", .. var places]: Next(row).Leaders = string.Concat(places.Select(place => Letter(place, row)).Order()); break;
            case ["演", var place, var act, .. var seconds] when seconds.Length < 2:
                Next(row).Acts[Letter(place, row)] = (Find(Subject.Acts, act, row), ReadSeconds(seconds.FirstOrDefault() ?? names.All(Subject.Acts, act).ElementAtOrDefault(1), row));
                break;
            case ["效", var place, var show, .. var spot] when spot.Length < 2:
                if (spot.Length == 0) fail(row, $"Where is {show}: {string.Join(' ', Names.Spots.Keys)}?");
                Next(row).Shows[Letter(place, row)] = (show, spot is [var where] ? Find(Names.Spots, where, row) : "");
                break;
            case ["事", var kind, .. var number] when number.Length < 2:
                if (!int.TryParse(number.FirstOrDefault(), out var id)) fail(row, "An event needs a number.");
                Next(row).Event = (Find(Names.Events, kind, row), id);
                break;
            case ["位", var x, var y] when int.TryParse(x, out var right) && int.TryParse(y, out var up): Next(row).Spot = new Vector2(right, up); break;
            default: return false;
        }
        return true;
    }

    /// <summary>Somebody speaks: who／the name shown（her manner）：what she says. Null where nobody does.</summary>
    /// <param name="tempers">The rows below it, with what any of the team might say.</param>
    public Line? Speak(string text, int row, IReadOnlyList<(int Row, string Text)> tempers)
    {
        if (Speech().Match(text) is not { Success: true } speech)
        {
            fail(row, "Nobody knows who says this: there is no 「：」.");
            return null;
        }
        var who = speech.Groups["who"].Value;
        var isOfTeam = Names.Team.ContainsKey(who);
        var manner = speech.Groups["manner"].Value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var isAway = manner.Contains(Offstage) || Scene.Painted.Contains(who);
        var line = next;
        next = new Line();
        (line.Row, line.Who, line.Place, line.Text) = (row, who, Scene.PlaceOf(who), speech.Groups["text"].Value);
        line.Name = speech.Groups["name"] is { Success: true } shown ? shown.Value : isOfTeam ? "" : who;

        Scene = Scene with { Faces = Scene.Faces.Remove(who) };
        foreach (var word in manner)
            if (word != Offstage) Behave(line, word, isAway);
        if (!isOfTeam) CheckSpeaker(line, isAway);
        if (tempers.Count > 0 || isOfTeam && line.Text == "") ReadTempers(line, tempers);
        else if (line.Text == "") fail(row, "This line is empty.");
        else CheckText(line.Text, row);
        if (Scene.Place == "") fail(row, "Nobody knows where this is: @景.");
        line.Scene = Scene;
        // Whoever left is gone.
        foreach (var (place, (act, _)) in line.Acts)
            if (act is "Move" or "Sink") Scene = Scene with { People = Scene.People.Remove(place) };
        return line;
    }

    void Place(string[] people, int row)
    {
        if (people.Length >= Spread.Length)
        {
            fail(row, "There are five places.");
            return;
        }
        var places = Scene.Empty.People;
        foreach (var (place, who) in Spread[people.Length].Zip(people))
        {
            if (who == "-") continue;
            if (places.ContainsValue(who)) fail(row, $"{who} stands in two places.");
            if (!Names.Team.ContainsKey(who) && names.Drawing(who) is null) fail(row, $"There is no drawing of {who}.");
            places = places.Add(place, who);
        }
        Scene = Scene with { People = places };
    }

    void Behave(Line line, string word, bool isAway)
    {
        var subject = names.Manner(word);
        if (subject is Subject.Faces or Subject.Voices && !names.Has(Subject.People, line.Who))
            fail(line.Row, "Only heroines have faces and voices.");
        switch (subject)
        {
            case Subject.Faces:
                if (isAway) fail(line.Row, $"Nobody sees {line.Who} make that face.");
                Scene = Scene with { Faces = Scene.Faces.SetItem(line.Who, names.Key(Subject.Faces, word)!) };
                break;
            case Subject.Voices:
                if (line.Sound != "") fail(line.Row, "A line has one sound: @聲 or a voice.");
                line.Sound = $"{names.Drawing(line.Who)}_{names.Key(Subject.Voices, word)}";
                break;
            case Subject.Acts:
                if (line.Place is not { } place) fail(line.Row, $"{line.Who} is not on the stage.");
                else line.Acts[place] = (names.Key(Subject.Acts, word)!, ReadSeconds(names.All(Subject.Acts, word).ElementAtOrDefault(1), line.Row));
                break;
            case Subject.Loudness: line.Text = $"<size={names.Key(Subject.Loudness, word)}>{line.Text}</size>"; break;
            default: fail(line.Row, $"\"{word}\" is no face, movement or sound."); break;
        }
    }

    /// <summary>What any of the team might say, a line for each temper.</summary>
    void ReadTempers(Line line, IReadOnlyList<(int Row, string Text)> tempers)
    {
        if (!Names.Team.ContainsKey(line.Who)) fail(line.Row, "Only the player's team speaks by temper.");
        foreach (var (row, text) in tempers)
            if (text.Split('：', 2) is not [var temper, var said] || !Names.Tempers.TryGetValue(temper, out var key)) fail(row, "This is no temper.");
            else
            {
                line.Tempers[key] = said;
                CheckText(said, row);
            }
        if (line.Tempers.Values.Count(static said => said != "") != Names.Tempers.Count) fail(line.Row, $"{line.Who} needs a line for each temper.");
    }

    void CheckSpeaker(Line line, bool isAway)
    {
        var who = line.Who;
        if (who is "" or Names.Player || names.Has(Subject.Unseen, who)) return;
        if (names.Drawing(who) is null) fail(line.Row, $"Who is {who}?");
        else if (line.Place is null && !isAway) fail(line.Row, $"{who} speaks and is not on the stage. If that is meant: （{Offstage}）.");
        else if (line.Place is not null && isAway) fail(line.Row, $"{who} stands on the stage.");
    }

    void CheckText(string text, int row)
    {
        if (Measure.FindFault(text) is { } fault) fail(row, fault);
    }

    Line Next(int row)
    {
        if (next.Row == 0) next.Row = row;
        return next;
    }

    /// <summary>A place is named by its letter or by whoever stands there.</summary>
    char Letter(string place, int row)
    {
        if (place is [>= 'A' and <= 'E' and var letter]) return letter;
        if (Scene.PlaceOf(place) is { } where) return where;
        fail(row, $"{place} is not on the stage.");
        return 'A';
    }

    float ReadSeconds(string? text, int row)
    {
        if (!float.TryParse(text, CultureInfo.InvariantCulture, out var seconds) || seconds == 0) fail(row, "This takes no time.");
        return seconds;
    }

    string Find(Subject subject, string word, int row)
    {
        if (names.Key(subject, word) is { } key) return key;
        fail(row, $"Nothing of the {subject.ToString().ToLowerInvariant()} is called {word}.");
        return "";
    }

    string Find(Dictionary<string, string> words, string word, int row)
    {
        if (words.TryGetValue(word, out var key)) return key;
        fail(row, $"\"{word}\" is none of {string.Join(' ', words.Keys)}.");
        return "";
    }

    [GeneratedRegex("^(?<who>[^（／：]*)(／(?<name>[^（：]*))?(（(?<manner>[^）]*)）)?：(?<text>.*)$")]
    private static partial Regex Speech();
}
