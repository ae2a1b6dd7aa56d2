namespace Kelto.BattleScene;

/// <summary>One of those who call out a formation.</summary>
public sealed class FormationPortrait : Component
{
    [Authored] public Image ground = null!, picture = null!;

    public void Show(Character unit, Sprite? portrait)
    {
        (ground.Sprite, picture.Sprite) = (unit.Appearance.AssetInfo?.fiveElementsBGImage, portrait);
        picture.Object.ActiveSelf = portrait is not null;
    }
}
