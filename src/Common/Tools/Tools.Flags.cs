namespace Kelto;

/// <summary>Converts lists of true and false to bits of a number or digits of a text.</summary>
public static partial class Tools
{
    public static void SetBinaryFlag(ref uint flags, int number) => flags |= 1u << number;

    public static void RemoveBinaryFlag(ref uint flags, int number) => flags &= ~(1u << number);

    public static bool CheckBinaryFlag(uint flags, int number) => (flags & 1u << number) != 0;

    /// <summary>Returns for example "101" for true, false, true.</summary>
    public static string ToNumString(IEnumerable<bool> list) => string.Concat(list.Select(item => item ? '1' : '0'));

    /// <summary>Converts a text such as "101" to true, false, true. Returns null if the text is null or empty.</summary>
    public static List<bool>? ToBoolList(string? text) => string.IsNullOrEmpty(text) ? null : [.. text.Select(digit => digit == '1')];
}
