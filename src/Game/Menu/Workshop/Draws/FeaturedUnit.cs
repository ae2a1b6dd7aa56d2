namespace Kelto.MainScene;

/// <summary>Shows a full-body picture of a unit that the selected draw features.</summary>
public sealed class FeaturedUnit : Component
{
    [Authored] public FullBodyPicture picture = null!;
    [Authored(Optional = true)] public bool looksRight;

    int shownID;

    /// <param name="preset">ID of the unit in <c>SabrelPreset</c>; 0 shows no unit.</param>
    public void Show(int preset)
    {
        if (preset == shownID) return;
        shownID = preset;
        // Deactivate the object first: its entrance animation plays again for the new unit.
        Object.ActiveSelf = false;
        if (SabrelPreset.Instance.Find(preset) is not { } row) return;
        Object.ActiveSelf = true;
        Show(row.cg).Forget();
    }

    async Task Show(string name)
    {
        await picture.Show(name);
        picture.Face?.SetMood("", looksRight, isImmediate: true);
    }
}
