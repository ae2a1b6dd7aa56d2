using System.Globalization;

namespace Engine;

/// <summary>
/// Replaces the names of clip markers by times in seconds. In the settings of a state, time="hit" is the time of the marker "hit", and time="hit 2 +0.1" is 0.1
/// seconds after the second marker "hit". So the same settings fit the clips of every weapon.
/// </summary>
static class MarkerTimes
{
    /// <summary>Replaces the names of clip markers by times in seconds, in the settings of all states.</summary>
    /// <exception cref="ContentException">The clip of a state does not have the marker that its settings name.</exception>
    public static void Resolve(Element machine, AnimationClip[] clips)
    {
        foreach (var child in machine.Children)
        {
            if (Spelling.Normalize(child.Name) == "layer") Resolve(child, clips);
            if (Spelling.Normalize(child.Name) != "state") continue;
            var clipName = child.Children.Find(static part => Spelling.Normalize(part.Name) == "motion")?["clip"] ?? child["name"];
            var speed = Values.Numbers(child["speed"] ?? "1") is [var number] ? number : 1;
            foreach (var part in child.Children) Resolve(part, clipName, Array.Find(clips, clip => clip.Name == clipName), speed);
        }
    }

    static void Resolve(Element element, string? clipName, AnimationClip? clip, float speed)
    {
        foreach (var setting in element.Settings.FindAll(static setting => Spelling.Normalize(setting.Name).EndsWith("time", StringComparison.Ordinal)))
            element.Set(setting with { Value = string.Join(", ", setting.Value.Split(',', StringSplitOptions.TrimEntries).Select(Read)) });
        foreach (var child in element.Children) Resolve(child, clipName, clip, speed);

        string Read(string text)
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || IsNumber(words[0], out _)) return text;
            var (number, offset) = (1, 0f);
            foreach (var word in words[1..])
            {
                if (!IsNumber(word, out var value)) throw new ContentException($"{element.SourceLine}: \"{text}\" is not a valid time. Write \"0.3\", \"hit\", \"hit 2\" or \"hit +0.1\".");
                if (word[0] is '+' or '-') offset = value;
                else number = (int)value;
            }
            var time = clip?.GetMarkerTime(words[0], number)
                ?? throw new ContentException($"{element.SourceLine}: The clip {clipName} has no marker \"{text}\"{Spelling.Hint(words[0], clip?.Markers.Select(static mark => mark.Name) ?? [])}.");
            return (time / speed + offset).ToString("0.####", CultureInfo.InvariantCulture);
        }
    }

    static bool IsNumber(string word, out float value) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
