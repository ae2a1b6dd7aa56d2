namespace Engine;

/// <summary>Rules for line breaks in Chinese text.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；？！…‥—～ー）」』】〉》〕｝］〗’”％℃°)]}%!?,.:;";
    const string NeverLast = "（「『【〈《〔｛［〖‘“＄￥([{$";

    /// <summary>Returns whether a line may end between two characters. Latin words and numbers are not divided. Spaces stay at the end of a line.</summary>
    public static bool MayBreak(int before, int after)
        => after != ' ' && !Contains(NeverFirst, after) && !Contains(NeverLast, before) && !(IsInWord(before) && IsInWord(after));

    /// <summary>Returns whether a phrase ends after this character.</summary>
    public static bool EndsPhrase(char character) => "，。：；？！…—」』".Contains(character);

    static bool Contains(string set, int character) => character <= char.MaxValue && set.Contains((char)character);

    static bool IsInWord(int character) => character is > ' ' and < 0x2000;
}
