namespace Kelto;

/// <summary>Makes a set of flags of a list in the tables, such as "CannotRemove;UselessToBoss".</summary>
public static class FlagFactory
{
    /// <param name="unknown">What a name counts for that is none.</param>
    public static uint CreateBinaryFlag<T>(string text, T unknown) where T : struct, Enum
    {
        var flags = 0u;
        foreach (var name in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (Parser.ToInt32(Parser.ToEnum(name, unknown)) is >= 0 and < 32 and var flag) Tools.SetBinaryFlag(ref flags, flag);
        return flags;
    }
}
