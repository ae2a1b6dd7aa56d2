/*
 * Parses clip text in two phases. Read splits it into words and collects the lines of each pose
 * and clip under its name; Clips then builds the clips and looks up the names they use. So read
 * all files before using Clips. A name may be used above its definition, and wrong numbers,
 * actions or pose names are reported only by Clips. ReadPoses and ReadPose call each other for
 * poses made of other poses, and ReadParts parses the movements of a single object.
 */
using System.Globalization;

namespace Engine;

/// <summary>Reads the text of clip files. A later file may replace poses and clips of earlier ones. Clips that use a replaced pose use the new one.</summary>
sealed class ClipReader
{
    readonly Dictionary<string, Draft> poses = [];
    readonly OrderedDictionary<string, Draft> clips = [];
    /// <summary>
    /// Names of the poses that are being read at the moment. A name that comes up again while it is
    /// in here would recurse without end.
    /// </summary>
    readonly HashSet<string> resolving = [];

    /// <summary>All clips, in the order in which they first appear.</summary>
    /// <exception cref="ContentException">A line cannot be parsed.</exception>
    public AnimationClip[] Clips => [.. clips.Values.Select(Build)];

    public void Read(string text, string file)
    {
        var number = 0;
        Draft? draft = null;
        foreach (var sourceLine in text.Split('\n'))
        {
            // Empty lines and comments are counted too, so that errors name the right line of the
            // file.
            var line = new Line(Words(sourceLine), new SourceLine(file, ++number));
            if (line.Words.Length == 0) continue;
            // Assigning a new draft drops all lines of an earlier pose with this name; the two are
            // not merged.
            if (line.Words[0] == "pose") draft = poses[line[1]] = new Draft(line);
            else if (line.Words[0] == "clip") draft = clips[line[1]] = new Draft(line);
            else if (draft is not null) draft.Lines.Add(line);
            else throw line.Error("This line belongs to no pose or clip. Add a line \"pose NAME\" or \"clip NAME SECONDS\" above it.");
        }
    }

    /// <summary>Returns the text of a clip file without comments and empty lines.</summary>
    public static string RemoveComments(string text) => string.Join('\n', text.Split('\n').Select(static line => string.Join(' ', Words(line))).Where(static line => line != ""));

    /// <summary>Returns the objects that a clip file animates, each with its line.</summary>
    public static IEnumerable<(string Part, int Line)> FindParts(string text)
    {
        foreach (var (i, line) in text.Split('\n').Index())
        {
            var words = Words(line);
            // Without its time, "0.5 Head bow 4" gives the same object as "Head bow 4".
            if (words.Length > 0 && TryNumber(words[0], out _)) words = words[1..];
            if (words is [var part, var verb, ..] && part is not ("pose" or "clip" or "mark") && (verb == "add" || PartPose.IsVerb(verb))) yield return (part, i + 1);
        }
    }

    // A separate "#" starts a comment. "#ffc060" is a color.
    static string[] Words(string line)
    {
        var words = line.Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
        var commentStart = Array.IndexOf(words, "#");
        return commentStart < 0 ? words : words[..commentStart];
    }

    AnimationClip Build(Draft draft)
    {
        var head = draft.Head;
        // "clip B like A" takes length, looping and lines from A, but keeps its own name. A must
        // have its own length, so such clips cannot form a chain or a circle.
        if (head.Words is [_, _, "like", _])
        {
            if (!clips.TryGetValue(head[3], out var other) || other.Head.Words is [_, _, "like", _]) throw head.Error($"There is no clip \"{head[3]}\" with its own length.");
            var combined = new Draft(other.Head);
            // The inherited lines come first, so the clip's own poses are merged into them. Calls
            // and markers of both are kept.
            combined.Lines.AddRange([.. other.Lines, .. draft.Lines]);
            draft = combined;
        }
        if (!TryNumber(draft.Head[2], out var length)) throw head.Error($"\"{draft.Head[2]}\" is not a valid length in seconds.");

        var clipDraft = new ClipDraft(length, draft.Head.Words is [_, _, _, "loop"]);
        foreach (var line in draft.Lines)
        {
            // The order of these cases matters. A line without a time belongs to the last pose,
            // and calls and markers with a time do not change which one that is: after "0.5 Head
            // bow 4" and "0.8 call Hit", a line "Arm bow 9" still joins the pose at 0.5.
            if (line[0] == "mark") clipDraft.AddMarker(line[1]);
            else if (!TryNumber(line[0], out var time)) clipDraft.AddToPose(ReadParts(line, 0));
            else if (line.Words is [_, "call", ..]) clipDraft.Events.Add(new ClipEvent(time, line[2], line.Words.ElementAtOrDefault(3) ?? ""));
            else if (line.Words is [_, "mark", ..]) clipDraft.Markers.Add(new ClipMarker(time, line[2]));
            else clipDraft.AddPose(time, line.Words.Length == 1 ? [] : IsPose(line[1]) ? ReadPoses(line, 1) : ReadParts(line, 1));
        }
        return clipDraft.Build(head[1]);
    }

    List<PartPose> ReadPose(string name, Line from)
    {
        if (!resolving.Add(name)) throw from.Error($"The pose \"{name}\" contains itself.");
        var draft = poses[name];
        // Words after the name in the heading are poses to start from; the pose's own lines are
        // then merged into them.
        var pose = ReadPoses(draft.Head, 2);
        foreach (var line in draft.Lines) PartPose.Merge(pose, ReadParts(line, 0));
        // Only nested use is an error. The same pose may appear again later in a list.
        resolving.Remove(name);
        return pose;
    }

    bool IsPose(string word) => word == "mirror" || poses.ContainsKey(word);

    /// <summary>
    /// Reads a list of pose names. Later poses override earlier ones. The word "mirror" mirrors the pose after it. An easing applies to all poses before it.
    /// </summary>
    List<PartPose> ReadPoses(Line line, int first)
    {
        var pose = new List<PartPose>();
        for (var i = first; i < line.Words.Length; i++)
        {
            var mirrors = line[i] == "mirror";
            if (mirrors) i++;
            // ReadPose makes a new list each time, so merging and mirroring do not affect other
            // uses of the pose.
            if (poses.ContainsKey(line[i])) PartPose.Merge(pose, mirrors ? ReadPose(line[i], line).ConvertAll(part => part.Mirrored()) : ReadPose(line[i], line));
            else if (TryEase(line[i], out var ease)) pose = pose.ConvertAll(part => part with { Ease = ease });
            else throw line.Error($"There is no pose or ease \"{line[i]}\".");
        }
        return pose;
    }

    /// <summary>Reads what one object does in a pose, such as "Head bow 4 0 12 move 0 .1 in-quad".</summary>
    static List<PartPose> ReadParts(Line line, int first)
    {
        // In the example above, "bow" takes 4, 0 and 12 and stops at "move", which takes 0 and .1.
        // Then "in-quad" sets the easing of both.
        var parts = new List<PartPose>();
        for (var i = first + 1; i < line.Words.Length;)
        {
            var verb = line[i++];
            if (TryEase(verb, out var ease))
            {
                parts = parts.ConvertAll(part => part with { Ease = ease });
                continue;
            }
            var isAdditive = verb == "add";
            if (isAdditive) verb = line[i++];
            if (!PartPose.IsVerb(verb)) throw line.Error($"There is no action \"{verb}\". Use {PartPose.Verbs}, or a member such as Image.Color.");
            var other = verb == "grip" ? line[i++] : "";
            var numbers = new List<float>();
            // A color fills all four numbers, so the loop below adds none.
            if (line[i][0] == '#' && Color.TryParse(line[i], out var color)) (numbers, i) = ([color.R, color.G, color.B, color.A], i + 1);
            for (; i < line.Words.Length && numbers.Count < 4 && TryNumber(line[i], out var number); i++) numbers.Add(number);
            if (numbers.Count == 0) throw line.Error($"\"{verb}\" needs numbers after it.");
            var part = new PartPose(line[first], verb, other, numbers, isAdditive);
            if (i < line.Words.Length && line[i] == "with") (part, i) = (part with { With = line[i + 1] }, i + 2);
            parts.Add(part);
        }
        return parts.Count > 0 ? parts : throw line.Error($"There is no pose \"{line[first]}\". If it is a part, write after it what it does.");
    }

    static bool TryNumber(string word, out float number) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    /// <summary>
    /// "in-quad" is compared as "inquad", ignoring case. Enum.TryParse also accepts numbers, so the
    /// digit check keeps "2" from becoming an easing.
    /// </summary>
    static bool TryEase(string word, out Ease ease) => Enum.TryParse(word.Replace("-", ""), ignoreCase: true, out ease) && !char.IsDigit(word[0]);

    sealed record Line(string[] Words, SourceLine Place)
    {
        /// <summary>
        /// The parsing methods read words without checking the count first; a missing one ends here
        /// with an error that names the line.
        /// </summary>
        public string this[int index] => index < Words.Length ? Words[index] : throw Error("The line is incomplete: a word is missing.");

        public ContentException Error(string what) => new($"{Place}: {what}");
    }

    /// <summary>A pose or clip whose lines were read but not parsed yet.</summary>
    sealed record Draft(Line Head)
    {
        public List<Line> Lines { get; } = [];
    }
}
