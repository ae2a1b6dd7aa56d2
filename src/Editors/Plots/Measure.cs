using System.Text;
using System.Text.RegularExpressions;

namespace Kelto.Editors.Plots;

/// <summary>Checks that a text fits into its text box and uses the punctuation and characters of Taiwan.</summary>
static partial class Measure
{
    public const int OptionLetters = 16;

    const int RowLetters = 30, MostRows = 3, UsualSize = 36;

    /// <summary>Punctuation marks that must not begin a row. The character before them moves to the next row with them.</summary>
    const string Trailing = "，。？！、；：」）…—～";

    static readonly Encoding taiwan = MakeEncoding();

    public static bool FitsOption(string text) => text.Sum(WidthOf) <= OptionLetters;

    /// <summary>Returns a message about the first fault in the text; null if there is none.</summary>
    public static string? FindFault(string text)
    {
        var plain = Tag().Replace(text, "").Replace("{你}", "六個字的名字");
        var size = Size().Match(text) is { Success: true } match ? int.Parse(match.Groups[1].Value) : UsualSize;
        var letters = RowLetters * UsualSize / size;
        if (CountRows(plain, letters) > MostRows) return $"太長了：最多 {MostRows} 行，每行 {letters} 個字。請改短或分成兩句。";
        if (HalfSign().IsMatch(plain)) return "有半形或只打一半的標點。請改用 ，；？！……——";
        try
        {
            taiwan.GetByteCount(plain);
            return null;
        }
        catch (EncoderFallbackException fault)
        {
            return $"「{fault.CharUnknown}」不是臺灣用的字，請改成繁體字。";
        }
    }

    static int CountRows(string text, int letters)
    {
        var (rows, x) = (1, 0f);
        for (var i = 0; i < text.Length; i++)
        {
            var room = WidthOf(text[i]) + (i + 1 < text.Length && Trailing.Contains(text[i + 1]) ? 1 : 0);
            if (x + room > letters) (rows, x) = (rows + 1, 0);
            x += WidthOf(text[i]);
        }
        return rows;
    }

    static float WidthOf(char letter) => char.IsAscii(letter) ? 0.5f : 1;

    static Encoding MakeEncoding()
    {
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        return Encoding.GetEncoding(950, EncoderFallback.ExceptionFallback, DecoderFallback.ExceptionFallback);
    }

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();

    [GeneratedRegex(@"<size=(\d+)>")]
    private static partial Regex Size();

    [GeneratedRegex(@"[,;?!]|\.\.|(?<!…)…(?!…)|(?<!—)—(?!—)")]
    private static partial Regex HalfSign();
}
