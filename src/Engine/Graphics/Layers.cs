namespace Engine;

/// <summary>The names of the 32 layers. Every object is on one layer; cameras and ray casts select layers by a bit mask.</summary>
public static class Layers
{
    static readonly string[] names = new string[32];

    public const int All = -1;

    public static void Define(int layer, string name) => names[layer] = name;

    /// <summary>Returns the index of a layer, or -1 if no layer has this name.</summary>
    public static int GetIndex(string name) => Array.IndexOf(names, name);

    public static string Name(int layer) => names[layer] ?? "";

    /// <summary>Returns a bit mask of the named layers. Unknown names are ignored.</summary>
    public static int GetMask(params ReadOnlySpan<string> layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames)
            if (GetIndex(name) is >= 0 and var layer) mask |= 1 << layer;
        return mask;
    }

    public static bool Includes(int mask, int layer) => (mask & 1 << layer) != 0;
}
