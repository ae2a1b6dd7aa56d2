namespace Engine;

/// <summary>The names by which everything flat is put in front of one another, the hindmost first.</summary>
public static class SortingLayers
{
    static string[] names = [""];

    /// <summary>In their order; whatever names none of them lies behind all.</summary>
    public static void Define(params string[] layers) => names = ["", .. layers];

    public static int Number(string name) => Math.Max(Array.IndexOf(names, name), 0);
}
