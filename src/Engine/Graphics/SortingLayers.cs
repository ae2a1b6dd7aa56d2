namespace Engine;

/// <summary>Named layers that define the render order of sprites, particles and canvases.</summary>
public static class SortingLayers
{
    static string[] names = [""];

    /// <summary>Sets the layer names, from back to front. Objects without a valid layer name are rendered behind all others.</summary>
    public static void Define(params string[] layers) => names = ["", .. layers];

    public static int GetIndex(string name) => Math.Max(Array.IndexOf(names, name), 0);
}
