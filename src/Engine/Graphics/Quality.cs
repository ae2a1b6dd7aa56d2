namespace Engine;

public enum ShadowQuality { Soft, Hard, None }

/// <summary>How much work goes into a picture. A level sets all of it; single things can be changed afterwards.</summary>
public static class Quality
{
    static int level;

    /// <summary>From 0, for machines that draw without a graphics card, to 2.</summary>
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

    /// <summary>For smooth edges: 1, 2, 4 or 8 a pixel. A card that cannot have so many takes what it has.</summary>
    public static int Samples { get; set; }

    /// <summary>Whether metal mirrors what is around it.</summary>
    public static bool HasReflections { get; set; }

    /// <summary>The share of the window's width and height in which models are drawn before they are stretched over it. Interfaces with a camera of their own stay sharp.</summary>
    internal static float ModelScale => level > 0 ? 1 : 0.7f;

    /// <summary>How often the sides of textures are halved: 0 shows them whole.</summary>
    public static int TextureReduction { get; set; }

    /// <summary>Whether cameras run their effects.</summary>
    public static bool HasEffects => level > 0;

    internal static void Reset()
    {
        Level = 2;
        TextureReduction = 0;
        HasReflections = true;
    }

    static Quality() => Reset();
}
