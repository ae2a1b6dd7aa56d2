namespace Kelto.BattleScene;

/// <summary>Portrait of one member, which is shown when units complete a formation.</summary>
public sealed class FormationPortrait : Component
{
    [Authored] public Image ground = null!, picture = null!;

    public void Show(Character unit, Sprite? portrait)
    {
        (ground.Sprite, picture.Sprite) = (unit.Appearance.AssetInfo?.fiveElementsBGImage, portrait);
        picture.Object.ActiveSelf = portrait is not null;
    }
}
