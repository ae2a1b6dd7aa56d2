namespace Kelto;

/// <summary>Converts a list of names from the tables, such as "CannotRemove;UselessToBoss", to a number with one bit for each name.</summary>
public static class FlagFactory
{
    /// <summary>Returns a number that contains one bit for each name in the list.</summary>
    /// <param name="unknown">Value that replaces names that don't exist.</param>
    public static uint CreateBinaryFlag<T>(string text, T unknown) where T : struct, Enum
    {
        var flags = 0u;
        foreach (var name in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (Parser.ToInt32(Parser.ToEnum(name, unknown)) is >= 0 and < 32 and var flag) Tools.SetBinaryFlag(ref flags, flag);
        return flags;
    }
}
