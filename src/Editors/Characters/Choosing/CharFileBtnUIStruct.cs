/*
 * Displays one skin as a row and reports clicks to its list, which alone decides what is chosen.
 * Show can be called again for another skin, since it replaces the texts, the icon and the click
 * handler.
 */
namespace RTE.CharacterEditor;

/// <summary>Row in a list of characters, with icon, name and key.</summary>
public sealed class CharFileBtnUIStruct : Component
{
    readonly LatestLoad icon = new();

    [Authored] public Toggle mainButton = null!;
    [Authored] public Image iconImage = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Text keyText = null!;

    /// <summary>Icon of characters that have no picture yet.</summary>
    [Authored] public Sprite noIcon = null!;

    public void Show(KnownLook look, bool isChosen, Action take)
    {
        (nameText.Value, keyText.Value, iconImage.Enabled) = (look.Name, look.Key, false);
        // The icon stays hidden until this load ends, so a reused row does not show the previous
        // character's picture.
        icon.Run(AddressableTools.LoadAssetSpriteAsync(look.Icon), sprite => (iconImage.Sprite, iconImage.Enabled) = (sprite ?? noIcon, true)).Forget();
        Mark(isChosen);
        mainButton.Changed = _ =>
        {
            // Undoes the toggle's own switch before take runs, because take may mark this row as
            // chosen.
            Mark(isChosen);
            take();
        };
    }

    public void Mark(bool isChosen) => mainButton.SetQuietly(isChosen);

    protected override void OnDestroyed() => icon.Cancel();
}
