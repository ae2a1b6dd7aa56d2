/*
 * Turns the line-based text of clip files into animation clips. Read keeps at most one pose or
 * clip open: a header line opens it, and the following lines add to it until the next header.
 * Poses and clip drafts stay in the reader between calls, so a name must be read before the line
 * that refers to it. Clips then builds the result from the drafts.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// Reads clips from text. Files read one after the other share their poses; a later clip replaces an earlier one of its name.
/// </summary>
public sealed class ClipReader
{
    readonly Dictionary<string, List<PartPose>> poses = [];
    /// <summary>
    /// Replacing a clip keeps the place of the first one with its name, so the order of Clips does
    /// not change.
    /// </summary>
    readonly OrderedDictionary<string, ClipDraft> clips = [];
    string file = "";
    int line;

    /// <summary>
    /// Calls Build on every draft at each access, so read it once and keep the list.
    /// </summary>
    public IReadOnlyList<AnimationClip> Clips => [.. clips.Select(clip => clip.Value.Build(clip.Key))];

    public void Read(string text, string fileName)
    {
        (file, line) = (fileName, 0);
        List<PartPose>? pose = null;
        ClipDraft? clip = null;
        foreach (var written in text.Split('\n'))
        {
            // Counted before blank lines and notes are skipped, so that errors name the real line.
            line++;
            var words = Words(written);
            if (words.Length == 0) continue;
            // Word throws first if the name is missing, so the range from 2 cannot start beyond
            // the end.
            if (words[0] == "pose") (pose, clip) = (poses[Word(words, 1)] = Mixed(words[2..]), null);
            else if (words[0] == "clip") (pose, clip) = (null, clips[Word(words, 1)] = NewClip(words));
            else if (pose is not null) PartPose.Put(pose, Parts(words));
            else if (clip is null) throw Wrong("A pose or a clip must begin first.");
            else if (!TryNumber(words[0], out var time)) clip.Put(Parts(words));
            else if (words is [_, "call", ..]) clip.Events.Add(new ClipEvent(time, Word(words, 2), words.ElementAtOrDefault(3) ?? ""));
            else clip.GoTo(time, Moment(words[1..]));
        }
    }

    // A lone "#" begins a note; "#ffc060" is a colour.
    static string[] Words(string written)
    {
        // Splitting at '\r' removes what Windows line ends leave after the split at '\n'.
        var words = written.Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
        var note = Array.IndexOf(words, "#");
        return note < 0 ? words : words[..note];
    }

    ClipDraft NewClip(string[] words)
    {
        if (TryNumber(Word(words, 2), out var length)) return new ClipDraft(length, words is [_, _, _, "loop"]);
        return words is [_, _, "like", var other] && clips.TryGetValue(other, out var known) ? known.Copy() : throw Wrong("A clip has a length, or is \"like\" an earlier one.");
    }

    /// <summary>Named poses, or a part.</summary>
    List<PartPose> Moment(string[] words) => words.Length > 1 && !IsPose(words[0]) ? Parts(words) : Mixed(words);

    /// <summary>
    /// A timed line that begins with a pose name is read as poses, even if a part has the same
    /// name.
    /// </summary>
    bool IsPose(string word) => word == "mirror" || poses.ContainsKey(word);

    /// <summary>Named poses laid over each other; "mirror" turns the next one about, an ease applies to all.</summary>
    List<PartPose> Mixed(string[] words)
    {
        // A new list, so that lines added to a pose later do not extend the poses it was mixed
        // from.
        var mixed = new List<PartPose>();
        Ease? ease = null;
        for (var i = 0; i < words.Length; i++)
        {
            var mirrors = words[i] == "mirror" && i + 1 < words.Length;
            if (mirrors) i++;
            if (poses.TryGetValue(words[i], out var pose)) PartPose.Put(mixed, mirrors ? pose.ConvertAll(part => part.Mirrored()) : pose);
            else if (TryEase(words[i], out var named)) ease = named;
            else throw Wrong($"There is no pose or ease \"{words[i]}\".");
        }
        return ease is null ? mixed : mixed.ConvertAll(part => part with { Ease = ease });
    }

    /// <summary>"Head bow 4 0 12 move 0 .1 in-quad": a part and what it does.</summary>
    List<PartPose> Parts(string[] words)
    {
        var parts = new List<PartPose>();
        for (var i = 1; i < words.Length;)
        {
            // An ease applies to everything before it on the line; what follows it is not
            // affected.
            if (parts.Count > 0 && TryEase(words[i], out var ease))
            {
                parts = parts.ConvertAll(part => part with { Ease = ease });
                i++;
                continue;
            }
            var verb = words[i++];
            if (verb is not ("move" or "turn" or "bow" or "swing" or "aim" or "scale") && !verb.Contains('.'))
                throw Wrong($"\"{verb}\" is nothing that a part does: move, turn, bow, swing, aim, scale or Component.Member.");
            var value = Vector4.Zero;
            var count = 0;
            if (i < words.Length && words[i][0] == '#' && Color.TryParse(words[i], out var color)) (value, count, i) = (new Vector4(color.R, color.G, color.B, color.A), 4, i + 1);
            else for (; i < words.Length && count < 4 && TryNumber(words[i], out var number); i++) value[count++] = number;
            if (count == 0) throw Wrong($"\"{verb}\" lacks its numbers.");
            // A single number fills all four components for a scale or a member: "scale 2" gives
            // (2, 2, 2, 2), but "move 2" gives (2, 0, 0, 0).
            parts.Add(new PartPose(words[0], verb, count == 1 && (verb == "scale" || verb.Contains('.')) ? new Vector4(value.X) : value));
        }
        return parts;
    }

    string Word(string[] words, int index) => index < words.Length ? words[index] : throw Wrong("The line lacks a word.");

    static bool TryNumber(string word, out float number) => float.TryParse(word, CultureInfo.InvariantCulture, out number);

    /// <summary>
    /// Hyphens and case do not matter: "in-quad" is looked up as "inquad".
    /// </summary>
    static bool TryEase(string word, out Ease ease) => Enum.TryParse(word.Replace("-", ""), ignoreCase: true, out ease);

    ContentException Wrong(string what) => new($"{file}, line {line}: {what}");
}
