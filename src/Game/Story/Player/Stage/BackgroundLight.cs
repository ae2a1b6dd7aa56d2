namespace Kelto;

/// <summary>Light that a story background casts on the characters.</summary>
public sealed class BackgroundLight
{
    /// <summary>Names of backgrounds, or endings of their names, such as a time of day. An ending applies to all backgrounds that have it.</summary>
    [Authored(Optional = true)] public string[] names = [];

    /// <summary>Direction from which the light comes: x to the right and y up, each from -1 to 1.</summary>
    [Authored] public Vector2 from;

    /// <summary>Tint of characters near the light.</summary>
    [Authored] public Color near = Color.White;

    /// <summary>Tint of characters far from the light.</summary>
    [Authored] public Color far = Color.White;

    /// <summary>Color of the bright edge on hair and shoulders when the light comes from behind.</summary>
    [Authored] public Color rim = Color.Clear;

    /// <summary>Opacity (0 to 1) of the haze in front of the characters' feet.</summary>
    const float HazeOpacity = 0.1f;

    public bool AppliesTo(string background) => names.Contains(background) || names.Contains(background[(background.LastIndexOf('_') + 1)..]);

    public void Apply()
    {
        var globals = Material.Globals;
        globals.Set("_StageSun", new Vector4(from, 0, 0));
        globals.Set("_StageLight", near);
        globals.Set("_StageShade", far);
        globals.Set("_StageRim", rim);
        globals.Set("_StageAir", far with { A = HazeOpacity });
    }
}
