namespace Kelto.MainScene;

/// <summary>A place for a soul stone, with the face of the companion who gave it.</summary>
public sealed class SoulSlot : Component
{
    const float Absent = 0.5f;

    [Authored] public Button equipBtn = null!;
    [Authored] public Image ring = null!;
    [Authored] public SoulFace face = null!;
    [Authored] public SceneObject emptyPlus = null!;
    [Authored] public Sprite usedSprite = null!, unusedSprite = null!;

    /// <param name="guest">Who could stand here as long as nobody does.</param>
    public void Show(SoulStoneInfo? stone, SoulStoneInfo? guest = null)
    {
        ring.Sprite = stone is null ? unusedSprite : usedSprite;
        emptyPlus.ActiveSelf = stone is null;
        face.Show(stone ?? guest);
        face.iconImage.Alpha = stone is null ? Absent : 1;
    }
}
