namespace Kelto.Editors;

/// <summary>
/// Row in a list of weapons, skins, materials or effects. It can show the colour of a material, or the icon of a character that uses the weapon.
/// </summary>
public sealed class WeaponRow : Component
{
    readonly LatestLoad face = new();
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
            // A click alone does not select the row. The editor updates all rows when the selection changes.
            toggle.SetQuietly(isChosen);
            take();
        };
    }

    /// <param name="picture">Key of the character's icon; null if no character uses the weapon.</param>
    public void ShowFace(string? picture)
    {
        if (picture == shown) return;
        (shown, sign.Enabled) = (picture, false);
        face.Run(AddressableTools.LoadAssetSpriteAsync(picture), sprite => (sign.Sprite, sign.Enabled) = (sprite, sprite is not null)).Forget();
    }

    protected override void OnDestroyed() => face.Cancel();
}
