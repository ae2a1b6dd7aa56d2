using System.Globalization;

namespace Engine;

/// <summary>Reads the text of clip files. A later file may replace poses and clips of earlier ones. Clips that use a replaced pose use the new one.</summary>
sealed class ClipReader
{
    readonly Dictionary<string, Draft> poses = [];
    readonly OrderedDictionary<string, Draft> clips = [];
    readonly HashSet<string> resolving = [];

    /// <summary>All clips, in the order in which they first appear.</summary>
    /// <exception cref="ContentException">A line cannot be parsed.</exception>
    public AnimationClip[] Clips => [.. clips.Values.Select(Build)];

    public void Read(string text, string file)
    {
        var number = 0;
        Draft? draft = null;
        foreach (var written in text.Split('\n'))
        {
            var line = new Line(Words(written), new Place(file, ++number));
            if (line.Words.Length == 0) continue;
            if (line.Words[0] == "pose") draft = poses[line[1]] = new Draft(line);
            else if (line.Words[0] == "clip") draft = clips[line[1]] = new Draft(line);
            else if (draft is not null) draft.Lines.Add(line);
            else throw line.Wrong("A pose or a clip must begin first.");
        }
    }

    /// <summary>Returns the text of a clip file without comments and empty lines.</summary>
    public static string RemoveComments(string text) => string.Join('\n', text.Split('\n').Select(static line => string.Join(' ', Words(line))).Where(static line => line != ""));

    // A separate "#" starts a comment. "#ffc060" is a color.
    static string[] Words(string written)
    {
        var words = written.Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
        var note = Array.IndexOf(words, "#");
        return note < 0 ? words : words[..note];
    }

    AnimationClip Build(Draft draft)
    {
        var head = draft.Head;
        if (head.Words is [_, _, "like", _])
        {
            if (!clips.TryGetValue(head[3], out var other) || other.Head.Words is [_, _, "like", _]) throw head.Wrong($"There is no clip \"{head[3]}\" with a length of its own.");
            var alike = new Draft(other.Head);
            alike.Lines.AddRange([.. other.Lines, .. draft.Lines]);
            draft = alike;
        }
        if (!TryNumber(draft.Head[2], out var length)) throw head.Wrong($"\"{draft.Head[2]}\" is no length in seconds.");

        var moments = new ClipDraft(length, draft.Head.Words is [_, _, _, "loop"]);
        foreach (var line in draft.Lines)
        {
            if (line[0] == "mark") moments.AddMarker(line[1]);
            else if (!TryNumber(line[0], out var time)) moments.AddToPose(Parts(line, 0));
            else if (line.Words is [_, "call", ..]) moments.Events.Add(new ClipEvent(time, line[2], line.Words.ElementAtOrDefault(3) ?? ""));
            else if (line.Words is [_, "mark", ..]) moments.Markers.Add(new ClipMarker(time, line[2]));
            else moments.AddPose(time, line.Words.Length == 1 ? [] : IsPose(line[1]) ? Mixed(line, 1) : Parts(line, 1));
        }
        return moments.Build(head[1]);
    }

    List<PartPose> Pose(string name, Line from)
    {
        if (!resolving.Add(name)) throw from.Wrong($"The pose \"{name}\" is made of itself.");
        var draft = poses[name];
        var pose = Mixed(draft.Head, 2);
        foreach (var line in draft.Lines) PartPose.Put(pose, Parts(line, 0));
        resolving.Remove(name);
        return pose;
    }

    bool IsPose(string word) => word == "mirror" || poses.ContainsKey(word);

    /// <summary>Reads named poses that override each other. "mirror" mirrors the next pose. An easing applies to all poses before it.</summary>
    List<PartPose> Mixed(Line line, int first)
    {
        var mixed = new List<PartPose>();
        for (var i = first; i < line.Words.Length; i++)
        {
            var mirrors = line[i] == "mirror";
            if (mirrors) i++;
            if (poses.ContainsKey(line[i])) PartPose.Put(mixed, mirrors ? Pose(line[i], line).ConvertAll(part => part.Mirrored()) : Pose(line[i], line));
            else if (TryEase(line[i], out var ease)) mixed = mixed.ConvertAll(part => part with { Ease = ease });
            else throw line.Wrong($"There is no pose or ease \"{line[i]}\".");
        }
        return mixed;
    }

    /// <summary>Reads what one object does in a pose, such as "Head bow 4 0 12 move 0 .1 in-quad".</summary>
    static List<PartPose> Parts(Line line, int first)
    {
        var parts = new List<PartPose>();
        for (var i = first + 1; i < line.Words.Length;)
        {
            var verb = line[i++];
            if (TryEase(verb, out var ease))
            {
                parts = parts.ConvertAll(part => part with { Ease = ease });
                continue;
            }
            var adds = verb == "add";
            if (adds) verb = line[i++];
            if (!PartPose.IsVerb(verb)) throw line.Wrong($"\"{verb}\" is nothing that a part does; it can {PartPose.Verbs} or set Component.Member.");
            var other = verb == "grip" ? line[i++] : "";
            var numbers = new List<float>();
            if (line[i][0] == '#' && Color.TryParse(line[i], out var color)) (numbers, i) = ([color.R, color.G, color.B, color.A], i + 1);
            for (; i < line.Words.Length && numbers.Count < 4 && TryNumber(line[i], out var number); i++) numbers.Add(number);
            if (numbers.Count == 0) throw line.Wrong($"\"{verb}\" lacks its numbers.");
            var part = new PartPose(line[first], verb, other, numbers, adds);
            if (i < line.Words.Length && line[i] == "with") (part, i) = (part with { With = line[i + 1] }, i + 2);
            parts.Add(part);
        }
        return parts.Count > 0 ? parts : throw line.Wrong($"There is no pose \"{line[first]}\", and a part must do something.");
    }

    static bool TryNumber(string word, out float number) => float.TryParse(word, CultureInfo.InvariantCulture, out number);

    static bool TryEase(string word, out Ease ease) => Enum.TryParse(word.Replace("-", ""), ignoreCase: true, out ease) && !char.IsDigit(word[0]);

    sealed record Line(string[] Words, Place Place)
    {
        public string this[int index] => index < Words.Length ? Words[index] : throw Wrong("The line lacks a word.");

        public ContentException Wrong(string what) => new($"{Place}: {what}");
    }

    /// <summary>The lines of a pose or clip.</summary>
    sealed record Draft(Line Head)
    {
        public List<Line> Lines { get; } = [];
    }
}
