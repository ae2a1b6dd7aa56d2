namespace Engine;

/// <summary>The rules of Chinese typesetting for the ends of lines.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；？！…‥—～ー）」』】〉》〕｝］〗’”％℃°)]}%!?,.:;";
    const string NeverLast = "（「『【〈《〔｛［〖‘“＄￥([{$";

    /// <summary>Whether a line may end between two characters. Latin words and numbers stay whole; spaces hang at the end.</summary>
    public static bool MayBreak(int before, int after)
        => after != ' ' && !Contains(NeverFirst, after) && !Contains(NeverLast, before) && !(IsInWord(before) && IsInWord(after));

    /// <summary>Whether one may take a breath behind a character.</summary>
    public static bool EndsPhrase(char character) => "，。：；？！…—」』".Contains(character);

    static bool Contains(string set, int character) => character <= char.MaxValue && set.Contains((char)character);

    static bool IsInWord(int character) => character is > ' ' and < 0x2000;
}
