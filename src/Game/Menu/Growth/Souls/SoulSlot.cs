namespace Kelto.MainScene;

/// <summary>A place for a soul stone, with the face of the companion who gave it.</summary>
public sealed class SoulSlot : Component
{
    [Authored] public Button equipBtn = null!;
    [Authored] public Image ring = null!;
    [Authored] public SoulFace face = null!;
    [Authored] public SceneObject emptyPlus = null!;
    [Authored] public Sprite usedSprite = null!, unusedSprite = null!;

    public void Show(SoulStoneInfo? stone)
    {
        ring.Sprite = stone is null ? unusedSprite : usedSprite;
        emptyPlus.ActiveSelf = stone is null;
        face.Show(stone);
    }
}
