namespace Kelto;

/// <summary>Yes and no, many at a time: as the bits of a number, and as the digits of a text.</summary>
public static partial class Tools
{
    public static void SetBinaryFlag(ref uint flags, int number) => flags |= 1u << number;

    public static void RemoveBinaryFlag(ref uint flags, int number) => flags &= ~(1u << number);

    public static bool CheckBinaryFlag(uint flags, int number) => (flags & 1u << number) != 0;

    /// <summary>"101" for yes, no and yes.</summary>
    public static string ToNumString(IEnumerable<bool> list) => string.Concat(list.Select(item => item ? '1' : '0'));

    /// <summary>Null where there is no text.</summary>
    public static List<bool>? ToBoolList(string? text) => string.IsNullOrEmpty(text) ? null : [.. text.Select(digit => digit == '1')];
}
