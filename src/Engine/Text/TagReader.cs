using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Reads the tags &lt;color=#RRGGBB&gt;, &lt;size=n&gt; and &lt;b&gt;. Tags may overlap, and their start or end may be missing. Unknown tags are shown as text.
/// </summary>
public sealed partial class TagReader
{
    static readonly Dictionary<string, Color> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["grey"] = Color.Parse("#808080"),
        ["red"] = Color.Parse("#FF0000"),
        ["orange"] = Color.Parse("#FFA500"),
        ["yellow"] = Color.Parse("#FFFF00"),
        ["green"] = Color.Parse("#008000"),
        ["blue"] = Color.Parse("#0000FF"),
        ["purple"] = Color.Parse("#800080"),
    };

    readonly Stack<Color> colors = [];
    readonly Stack<float> sizes = [];
    int bolds;

    /// <summary>
    /// Color that the tags set at this position. Null if no tag sets one; the text then has its own color. The same applies to <see cref="Size"/>.
    /// </summary>
    public Color? TextColor => colors.TryPeek(out var color) ? color : null;

    public float? Size => sizes.TryPeek(out var size) ? size : null;

    public bool IsBold => bolds > 0;

    public void Reset()
    {
        colors.Clear();
        sizes.Clear();
        bolds = 0;
    }

    /// <summary>
    /// Returns a message about a tag that is misspelt, or that has no start or no end. Null if all tags of the text are correct. Other words in angle brackets,
    /// such as "&lt;Enter&gt;", are not tags.
    /// </summary>
    public static string? FindMistake(string text)
    {
        var (reader, open) = (new TagReader(), new List<string>());
        for (var i = text.IndexOf('<'); i >= 0; i = text.IndexOf('<', i + 1))
        {
            var tag = text.Substring(i, reader.Read(text.AsSpan(i)));
            if (tag == "")
            {
                if (!TagStart().IsMatch(text, i)) continue;
                return $"\"{text[i..].Split('>')[0]}\" does not begin a valid tag. Write <color=#c8442f>, <size=36> or <b>, and </color>, </size> or </b> at the end";
            }
            var name = tag.Trim('<', '/', '>').Split('=')[0];
            if (tag[1] != '/') open.Add(name);
            else if (!open.Remove(name)) return $"{tag} has no start <{name}>";
        }
        return open is [var first, ..] ? $"<{first}> has no end </{first}>" : null;
    }

    /// <summary>Reads a tag at the start of a text and returns its length; 0 if there is no tag.</summary>
    public int Read(ReadOnlySpan<char> text)
    {
        var length = text.IndexOf('>') + 1;
        if (text[0] != '<' || length == 0) return 0;
        var tag = text[1..(length - 1)];
        return tag.StartsWith('/') ? ReadEnd(tag[1..]) : ReadStart(tag) ? length : 0;

        int ReadEnd(ReadOnlySpan<char> name)
        {
            if (name is "color") colors.TryPop(out _);
            else if (name is "size") sizes.TryPop(out _);
            else if (name is "b") bolds = Math.Max(bolds - 1, 0);
            else return 0;
            return length;
        }
    }

    bool ReadStart(ReadOnlySpan<char> tag)
    {
        if (tag is "b")
        {
            bolds++;
            return true;
        }
        var equals = tag.IndexOf('=');
        if (equals < 0) return false;
        var value = tag[(equals + 1)..].Trim('"');
        if (tag[..equals] is "color" && (value.StartsWith('#') && Color.TryParse(value, out var color) || names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out color)))
        {
            colors.Push(color);
            return true;
        }
        if (tag[..equals] is not "size" || !float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size) || size is not (> 0 and < 1000)) return false;
        sizes.Push(size);
        return true;
    }

    /// <summary>Matches the start of an end tag, and of a tag with a value.</summary>
    [GeneratedRegex(@"\G<(/[a-z]|[a-z]+ ?=)", RegexOptions.IgnoreCase)]
    private static partial Regex TagStart();
}
