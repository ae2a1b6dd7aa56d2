using System.Globalization;
using System.Text.RegularExpressions;

namespace Kelto.Editors.Plots;

/// <summary>Interprets the directions and lines of a script and keeps the state of the scene. It reports each error with its row and continues.</summary>
public sealed partial class Stage(Names names, Action<int, string> fail)
{
    /// <summary>Marks a speaker in a script who has a picture but is not visible.</summary>
    public const string Offstage = "幕後";

    /// <summary>Character slots for 0 to 5 characters, from left to right. Slot A is in the middle.</summary>
    public static readonly string[] Spread = ["", "A", "BC", "DAE", "DBCE", "DBACE"];

    /// <summary>The next line, with the directions that were read for it so far.</summary>
    Line next = new();

    public Scene Scene { get; set; } = Scene.Empty;

    /// <summary>Row of the first direction that has no line yet; 0 if there is none.</summary>
    public int Waiting => next.Row;

    /// <summary>Applies a direction to the scene or to the next line.</summary>
    /// <returns>False if there is no such direction.</returns>
    public bool Direct(string[] words, int row)
    {
        switch (words)
        {
            case ["臺", .. var people]: Place(people, row); break;
            case ["臉", var who, .. var face] when face.Length < 2:
                if (Scene.PlaceOf(who) is null) fail(row, $"「{who}」不在臺上。請先寫在 @臺 後面。");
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
                if (spot.Length == 0) fail(row, $"特效「{show}」還沒有位置。可以選：{string.Join(' ', Names.Spots.Keys)}");
                Next(row).Shows[Letter(place, row)] = (show, spot is [var where] ? Find(Names.Spots, where, row) : "");
                break;
            case ["事", var kind, .. var number] when number.Length < 2:
                if (!int.TryParse(number.FirstOrDefault(), out var id)) fail(row, "這個事件還沒有編號。");
                Next(row).Event = (Find(Names.Events, kind, row), id);
                break;
            case ["位", var x, var y] when int.TryParse(x, out var right) && int.TryParse(y, out var up): Next(row).Spot = new Vector2(right, up); break;
            default: return false;
        }
        return true;
    }

    /// <summary>Reads a row with the form "speaker／displayed name（manner）：text". Returns null if the row has no speaker.</summary>
    /// <param name="tempers">Rows below it with one text for each personality; can be empty.</param>
    public Line? Speak(string text, int row, IReadOnlyList<(int Row, string Text)> tempers)
    {
        if (Speech().Match(text) is not { Success: true } speech)
        {
            fail(row, "看不出這句是誰說的：少了「：」。");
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
        else if (line.Text == "") fail(row, "這一句還沒有字。");
        else CheckText(line.Text, row);
        if (Scene.Place == "") fail(row, "還沒有背景。請選一張；不要背景就關掉背景的開關。");
        line.Scene = Scene;
        // After the movements "Move" and "Sink", the character is no longer visible and leaves its slot.
        foreach (var (place, (act, _)) in line.Acts)
            if (act is "Move" or "Sink") Scene = Scene with { People = Scene.People.Remove(place) };
        return line;
    }

    void Place(string[] people, int row)
    {
        if (people.Length >= Spread.Length)
        {
            fail(row, "臺上最多站五個人。");
            return;
        }
        var places = Scene.Empty.People;
        foreach (var (place, who) in Spread[people.Length].Zip(people))
        {
            if (who == "-") continue;
            if (places.ContainsValue(who)) fail(row, $"「{who}」同時站在兩個位置。請拿掉一個。");
            if (!Names.Team.ContainsKey(who) && names.Drawing(who) is null) fail(row, $"找不到「{who}」的立繪。請看 names.txt 裡有沒有這個名字。");
            places = places.Add(place, who);
        }
        Scene = Scene with { People = places };
    }

    void Behave(Line line, string word, bool isAway)
    {
        var subject = names.Manner(word);
        if (subject is Subject.Faces or Subject.Voices && !names.Has(Subject.People, line.Who))
            fail(line.Row, $"只有旅伴有表情和語音，「{line.Who}」沒有。");
        switch (subject)
        {
            case Subject.Faces:
                if (isAway) fail(line.Row, $"看不到「{line.Who}」的臉，請拿掉表情「{word}」。");
                Scene = Scene with { Faces = Scene.Faces.SetItem(line.Who, names.Key(Subject.Faces, word)!) };
                break;
            case Subject.Voices:
                if (line.Sound != "") fail(line.Row, "一句只能有一個聲音：@聲 或語音，請拿掉一個。");
                line.Sound = $"{names.Drawing(line.Who)}_{names.Key(Subject.Voices, word)}";
                break;
            case Subject.Acts:
                if (line.Place is not { } place) fail(line.Row, $"「{line.Who}」不在臺上，不能做「{word}」。");
                else line.Acts[place] = (names.Key(Subject.Acts, word)!, ReadSeconds(names.All(Subject.Acts, word).ElementAtOrDefault(1), line.Row));
                break;
            case Subject.Loudness: line.Text = $"<size={names.Key(Subject.Loudness, word)}>{line.Text}</size>"; break;
            default: fail(line.Row, $"「{word}」不是表情、動作或語音。"); break;
        }
    }

    /// <summary>Reads one text for each personality, because the author does not know which companions are in the player's team.</summary>
    void ReadTempers(Line line, IReadOnlyList<(int Row, string Text)> tempers)
    {
        if (!Names.Team.ContainsKey(line.Who)) fail(line.Row, "只有隊長和隊員的話可以依性格變化。");
        foreach (var (row, text) in tempers)
            if (text.Split('：', 2) is not [var temper, var said] || !Names.Tempers.TryGetValue(temper, out var key)) fail(row, $"這一行要以性格開頭：{string.Join(' ', Names.Tempers.Keys)}");
            else
            {
                line.Tempers[key] = said;
                CheckText(said, row);
            }
        if (line.Tempers.Values.Count(static said => said != "") != Names.Tempers.Count) fail(line.Row, $"「{line.Who}」的五種性格都要有一句。");
    }

    void CheckSpeaker(Line line, bool isAway)
    {
        var who = line.Who;
        if (who is "" or Names.Player || names.Has(Subject.Unseen, who)) return;
        if (names.Drawing(who) is null) fail(line.Row, $"不認識「{who}」。請在 names.txt 加一行。");
        else if (line.Place is null && !isAway) fail(line.Row, $"「{who}」說話時不在臺上。如果是故意的，請寫（{Offstage}）。");
        else if (line.Place is not null && isAway) fail(line.Row, $"「{who}」就站在臺上，請拿掉（{Offstage}）。");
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

    /// <summary>Returns the letter of a character slot. A script can write the letter itself or the name of the character in the slot.</summary>
    char Letter(string place, int row)
    {
        if (place is [>= 'A' and <= 'E' and var letter]) return letter;
        if (Scene.PlaceOf(place) is { } where) return where;
        fail(row, $"「{place}」不在臺上。請先寫在 @臺 後面。");
        return 'A';
    }

    float ReadSeconds(string? text, int row)
    {
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) || !(seconds > 0 && float.IsFinite(seconds))) fail(row, "演出時間還沒有填，或不是大於 0 的秒數。");
        return seconds;
    }

    /// <summary>Returns the game's key for a name. An unknown name is an error. It stays as it is, so that the author can correct it in a draft.</summary>
    string Find(Subject subject, string word, int row)
    {
        if (names.Key(subject, word) is { } key) return key;
        fail(row, $"names.txt 的 [{subject.ToString().ToLowerInvariant()}] 裡沒有「{word}」。請改用裡面的名稱，或加一行。");
        // The game has a fixed set of movements and effects, so an unknown one is left out.
        return subject is Subject.Acts or Subject.Effects ? "" : word;
    }

    string Find(Dictionary<string, string> words, string word, int row)
    {
        if (words.TryGetValue(word, out var key)) return key;
        fail(row, $"「{word}」不能用。可以用的有：{string.Join(' ', words.Keys)}");
        return "";
    }

    [GeneratedRegex("^(?<who>[^（／：]*)(／(?<name>[^（：]*))?(（(?<manner>[^）]*)）)?：(?<text>.*)$")]
    private static partial Regex Speech();
}
