namespace Kelto.Editors;

/// <summary>One of several, with its colour or with the face of who holds it.</summary>
public sealed class WeaponRow : Component
{
    readonly Latest face = new();
    string? shown;

    [Authored] public Toggle toggle = null!;
    [Authored] public Text label = null!;
    [Authored] public Text note = null!;
    [Authored] public Image sign = null!;

    public void Show(string name, string about, bool isChosen, Action take)
    {
        (Name, label.Value, note.Value) = (name, name, about);
        toggle.SetQuietly(isChosen);
        toggle.Changed = _ =>
        {
            // It is chosen when what it stands for is.
            toggle.SetQuietly(isChosen);
            take();
        };
    }

    /// <param name="picture">The key of a picture; none where nobody holds it.</param>
    public void ShowFace(string? picture)
    {
        if (picture == shown) return;
        (shown, sign.Enabled) = (picture, false);
        face.Take(AddressableTools.LoadAssetSpriteAsync(picture), sprite => (sign.Sprite, sign.Enabled) = (sprite, sprite is not null)).Forget();
    }

    protected override void OnDestroyed() => face.Drop();
}
