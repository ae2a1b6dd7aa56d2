namespace Kelto.MainScene;

/// <summary>Shows the full-body picture of a unit that the selected workshop draw advertises.</summary>
public sealed class FeaturedUnit : Component
{
    [Authored] public FullBodyPicture picture = null!;
    [Authored(Optional = true)] public bool looksRight;

    int shown;

    /// <param name="preset">ID of the unit in <c>SabrelPreset</c>; 0 shows no unit.</param>
    public void Show(int preset)
    {
        if (preset == shown) return;
        shown = preset;
        Object.ActiveSelf = false;
        if (SabrelPreset.Instance.Find(preset) is { } row) Appear(row).Forget();
    }

    /// <summary>Shows a unit when its picture is loaded. Until then, the object contains the picture of the previous unit.</summary>
    async Task Appear(SabrelPreset row)
    {
        await picture.Show(row.cg);
        // The player has selected another workshop draw, or has left the screen, during the load.
        if (IsDestroyed || row.ID != shown) return;
        // The entrance animation plays whenever the object is activated.
        Object.ActiveSelf = true;
        picture.Face?.SetMood("", looksRight, isImmediate: true);
    }
}
