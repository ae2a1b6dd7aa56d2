namespace Kelto.MainScene;

/// <summary>
/// Shows a portrait on the whole screen. Behind it are the moon and a picture of wind, which depends on the character's element. The player can drag the
/// portrait.
/// </summary>
public sealed class FullscreenPortrait : Component
{
    [Authored] public Button closeButton = null!;
    [Authored] public MovablePicture movable = null!;
    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Image sky = null!, moon = null!, windBehind = null!, windInFront = null!;

    readonly LatestLoad scenery = new();

    public void Open(string cgName, int rarity, FiveElements element)
    {
        closeButton.Clicked = Close;
        movable.ResetPosition();
        picture.Show(cgName).Forget();
        var wind = element.ToString().ToLowerInvariant();
        scenery.Run(Task.WhenAll(((string[])[GetSabrelData.GetSkyKey(rarity), $"moon_{rarity}", $"omen_{wind}_far", $"omen_{wind}_near"])
            .Select(static key => AddressableTools.LoadAssetSpriteAsync(key))),
            found => (sky.Sprite, moon.Sprite, windBehind.Sprite, windInFront.Sprite) = (found[0], found[1], found[2], found[3])).Forget();
        SetOpen(true);
    }

    public void Close()
    {
        if (Object.ActiveSelf) SetOpen(false);
    }

    /// <summary>
    /// Shows or hides the portrait. The shortcut menu button is hidden while the portrait is open, because the close button has the same position.
    /// </summary>
    void SetOpen(bool isOpen)
    {
        Object.ActiveSelf = isOpen;
        ShortcutSceneManager.GetInstance()?.SetToggleButtonActive(!isOpen);
    }
}
