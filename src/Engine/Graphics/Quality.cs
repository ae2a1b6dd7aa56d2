namespace Engine;

public enum ShadowQuality { Soft, Hard, None }

/// <summary>Graphics quality. <see cref="Level"/> sets several options, which can be changed individually afterwards.</summary>
public static class Quality
{
    static int level;

    /// <summary>From 0 (low, for computers without a GPU) to 2 (high).</summary>
    public static int Level
    {
        get => level;
        set
        {
            level = Math.Clamp(value, 0, 2);
            Shadows = level switch { 0 => ShadowQuality.None, 1 => ShadowQuality.Hard, _ => ShadowQuality.Soft };
            Samples = level switch { 0 => 1, 1 => 4, _ => 8 };
        }
    }

    public static ShadowQuality Shadows { get; set; }

    /// <summary>Samples per pixel for smooth edges (multisampling): 1, 2, 4 or 8. A GPU that supports fewer uses its maximum.</summary>
    public static int Samples { get; set; }

    /// <summary>True if metal shows reflections.</summary>
    public static bool HasReflections { get; set; }

    /// <summary>
    /// Resolution for models, as a fraction of the window's width and height. The result is enlarged to the window. Canvases with their own camera keep the
    /// full resolution.
    /// </summary>
    internal static float ModelResolution => level > 0 ? 1 : 0.7f;

    /// <summary>Number of mipmap levels to skip: 0 uses the full texture resolution, 1 half of it, 2 a quarter.</summary>
    public static int TextureReduction { get; set; }

    /// <summary>True if camera effects are applied.</summary>
    public static bool HasEffects => level > 0;

    internal static void Reset()
    {
        Level = 2;
        TextureReduction = 0;
        HasReflections = true;
    }

    static Quality() => Reset();
}
