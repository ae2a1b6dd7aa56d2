namespace Kelto.MainScene;

/// <summary>Slot for a soul stone, with the portrait of the companion to whom the stone belongs.</summary>
public sealed class SoulSlot : Component
{
    const float SuggestionAlpha = 0.5f;

    [Authored] public Button equipBtn = null!;
    [Authored] public Image ring = null!;
    [Authored] public SoulFace face = null!;
    [Authored] public SceneObject emptyPlus = null!;
    [Authored] public Sprite usedSprite = null!, unusedSprite = null!;

    /// <param name="suggestion">Soul stone that is suggested if the slot is empty. Its portrait is half transparent.</param>
    public void Show(SoulStoneInfo? stone, SoulStoneInfo? suggestion = null)
    {
        ring.Sprite = stone is null ? unusedSprite : usedSprite;
        emptyPlus.ActiveSelf = stone is null;
        face.Show(stone ?? suggestion);
        face.iconImage.Alpha = stone is null ? SuggestionAlpha : 1;
    }
}
