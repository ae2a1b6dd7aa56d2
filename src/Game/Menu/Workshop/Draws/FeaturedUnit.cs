namespace Kelto.MainScene;

/// <summary>Somebody whom a draw is about stands in it.</summary>
public sealed class FeaturedUnit : Component
{
    [Authored] public FullBodyPicture picture = null!;
    [Authored(Optional = true)] public bool looksRight;

    int shown;

    /// <param name="preset">Her row in the table; 0 for nobody.</param>
    public void Show(int preset)
    {
        if (preset == shown) return;
        shown = preset;
        // Another one steps in anew.
        Object.ActiveSelf = false;
        if (SabrelPreset.Instance.Find(preset) is not { } row) return;
        Object.ActiveSelf = true;
        Show(row.cg).Forget();
    }

    async Task Show(string name)
    {
        await picture.Show(name);
        picture.Face?.SetMood("", looksRight, atOnce: true);
    }
}
