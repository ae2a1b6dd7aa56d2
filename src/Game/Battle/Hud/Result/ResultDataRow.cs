namespace Kelto.BattleScene;

/// <summary>Row with two bars: the damage that one unit has dealt, and the damage that it has received. The bars of all units have the same scale.</summary>
public sealed class ResultDataRow : Component
{
    const int MinScale = 500;
    const float ScaleMargin = 1.2f;

    [Authored] public Image icon = null!, element = null!, weapon = null!, damageFill = null!, hurtFill = null!;
    [Authored] public Text nameText = null!, levelText = null!, damageText = null!, hurtText = null!;
    [Authored] public SceneObject mvp = null!;

    /// <summary>Returns the amount of damage that fills a bar completely. It is the same for the bars of all units in the team.</summary>
    public static int GetScale(List<Character> team)
    {
        var top = team.Select(static unit => Math.Max(unit.Attr.TotalDamage, unit.Attr.TotalHurt)).DefaultIfEmpty(0).Max();
        return top < MinScale ? MinScale : (int)(top * ScaleMargin);
    }

    public void Show(Character? unit, int scale, bool isBest)
    {
        Object.ActiveSelf = unit is not null;
        if (unit is null) return;
        var pictures = GameManager.GetInstance()!.UISystem;
        icon.Sprite = unit.Appearance.AssetInfo?.battleSImage;
        (element.Sprite, weapon.Sprite) = (pictures.GetFiveElementSprite(unit.FiveElements), pictures.GetWeaponTypeSprite(unit.WeaponType));
        (nameText.Value, levelText.Value) = (unit.Name, string.Format(Tools.GetSystemText(SystemText.PlayerLevel), unit.Attr.Level));
        (damageText.Value, hurtText.Value) = ($"{unit.Attr.TotalDamage}", $"{unit.Attr.TotalHurt}");
        (damageFill.FillAmount, hurtFill.FillAmount) = ((float)unit.Attr.TotalDamage / scale, (float)unit.Attr.TotalHurt / scale);
        mvp.ActiveSelf = isBest;
    }
}
