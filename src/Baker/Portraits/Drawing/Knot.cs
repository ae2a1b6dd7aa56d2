namespace Baker.Portraits;

/// <summary>A point through which a smooth line goes, or where it has a corner.</summary>
readonly record struct Knot(V At, bool IsCorner)
{
    public static implicit operator Knot(V at) => new(at, false);

    /// <summary>"x,y x,y! …"; "!" marks a corner.</summary>
    public static Knot[] ParseAll(string text)
        => Array.ConvertAll(text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), static word => new Knot(V.Parse(word.TrimEnd('!')), word.EndsWith('!')));
}
