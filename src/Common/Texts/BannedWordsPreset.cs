/*
 * Screens player texts against the loaded rows, for emoji and for a fixed set of symbols; true
 * means the text contains something forbidden.
 */
using System.Buffers;

namespace Kelto;

/// <summary>Table of words that names and other texts of players must not contain.</summary>
[LoadedAt(LoadTime.Login)]
public class BannedWordsPreset : Preset<BannedWordsPreset>
{
    static readonly SearchValues<char> irregularChar = SearchValues.Create("`~!@#$%^&*()_-=+/,.<>?[]{}\\|;:'\"");

    public string Text = "";

    /// <summary>
    /// Blank rows are skipped because each string contains the empty string. The comparison is
    /// case-sensitive.
    /// </summary>
    public bool StringContainsBannedWords(string resourceStr)
        => Array.Exists(Datas, row => row.Text != "" && resourceStr.Contains(row.Text, StringComparison.Ordinal));

    public bool StringContainsEmoji(string resourceStr) => Emoji.IsIn(resourceStr);

    public bool StringContainIrregularChar(string resourceStr) => resourceStr.AsSpan().ContainsAny(irregularChar);
}
