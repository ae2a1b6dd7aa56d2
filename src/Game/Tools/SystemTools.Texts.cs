namespace Kelto;

public static partial class SystemTools
{
    const char LastNarrowCharacter = '\u4dff';

    /// <summary>Shortens a text to a maximum length. Chinese characters, and all others from U+4E00 on, count as 2, the rest as 1.</summary>
    public static string CutTextToLength(int i_maxLength, string i_value)
    {
        var end = 0;
        foreach (var character in i_value.EnumerateRunes())
        {
            var length = character.Utf16SequenceLength;
            for (var i = 0; i < length; i++) i_maxLength -= IsCJk(i_value[end + i]) ? 2 : 1;
            if (i_maxLength < 0) break;
            end += length;
        }
        return i_value[..end];
    }

    public static bool IsCJk(char i_character) => i_character > LastNarrowCharacter;

    /// <summary>Returns the error message for a text that other players will read; null if the text is valid.</summary>
    public static SystemText? FindError(string text)
    {
        var bannedWords = BannedWordsPreset.Instance;
        if (bannedWords.StringContainsBannedWords(text)) return SystemText.IncludeBannedWords;
        return bannedWords.StringContainIrregularChar(text) || bannedWords.StringContainsEmoji(text) ? SystemText.IncludeIrregularChar : null;
    }
}
