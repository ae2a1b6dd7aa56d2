namespace Kelto;

/// <summary>How places of stories shine on whoever stands before them.</summary>
public sealed class PlaceLight
{
    /// <summary>Places, or hours for all places that are seen at them.</summary>
    [Authored(Optional = true)] public string[] names = [];

    /// <summary>Where it comes from: from -1 to 1 across the screen and up.</summary>
    [Authored] public Vector2 from;

    /// <summary>On who is near it, and on who is far away.</summary>
    [Authored] public Color near = Color.White, far = Color.White;

    /// <summary>A line along hair and shoulders, where it comes from behind.</summary>
    [Authored] public Color rim = Color.Clear;

    /// <summary>How much of its shade lies as air before the feet of whoever stands there.</summary>
    const float Air = 0.1f;

    public bool IsOf(string place) => names.Contains(place) || names.Contains(place[(place.LastIndexOf('_') + 1)..]);

    public void Shine()
    {
        var globals = Material.Globals;
        globals.Set("_StageSun", new Vector4(from, 0, 0));
        globals.Set("_StageLight", near);
        globals.Set("_StageShade", far);
        globals.Set("_StageRim", rim);
        globals.Set("_StageAir", far with { A = Air });
    }
}
