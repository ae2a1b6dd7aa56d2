namespace Baker.Portraits;

/// <summary>A point through which a curve goes. The curve is smooth there, or has a corner.</summary>
readonly record struct Knot(V At, bool IsCorner)
{
    public static implicit operator Knot(V at) => new(at, false);

    /// <summary>Reads points such as "10,20 30,40! 50,20". An exclamation mark makes a corner.</summary>
    public static Knot[] ReadAll(string text)
        => Array.ConvertAll(text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), static word => new Knot(V.Parse(word.TrimEnd('!')), word.EndsWith('!')));
}
