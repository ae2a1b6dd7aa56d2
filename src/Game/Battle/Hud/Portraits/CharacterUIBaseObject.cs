namespace Kelto.BattleScene;

/// <summary>Base class of the panels that show a unit's health, morale, element and weapon.</summary>
public abstract class CharacterUIBaseObject : Component
{
    /// <summary>Below this health, the number that shows it is red, as a warning. The value is a fraction (0 to 1) of the maximum health.</summary>
    const float LowHp = 0.2f;

    static readonly Color warning = new(0.921f, 0.286f, 0.376f);

    [Authored] public Text hpText = null!, unyongText = null!;
    [Authored] public Image hpImage = null!, unyongImage = null!;
    [Authored] public Image? elementsIconImage, typeImage;

    /// <summary>The unit that is shown; null before <see cref="SetCharacterData"/> is called.</summary>
    public Character? NowCharacter { get; private set; }

    public virtual void SetCharacterData(Character unit)
    {
        NowCharacter = unit;
        UpdateHpFillAmount(0);
        SetUnyong(unit.GetUnyoungValue(), 100, 0);
        var pictures = GameManager.GetInstance()?.UISystem;
        elementsIconImage?.Sprite = pictures?.GetFiveElementSprite(unit.FiveElements);
        typeImage?.Sprite = pictures?.GetWeaponTypeSprite(unit.WeaponType);
    }

    /// <summary>Shows the unit's current health.</summary>
    /// <param name="changeSpeed">Time in which the health bar moves to the new value, in seconds.</param>
    public virtual void UpdateHpFillAmount(float changeSpeed)
    {
        if (NowCharacter is not { } unit) return;
        hpText.Value = $"{unit.GetHp()}";
        hpText.Color = unit.HpProportion > LowHp ? Color.White : warning;
        hpImage.Fill(unit.HpProportion, changeSpeed);
    }

    /// <summary>Shows the unit's morale as a number and as a bar.</summary>
    /// <param name="changeSpeed">Time in which the bar moves to the new value, in seconds.</param>
    public virtual void SetUnyong(int currentUnyong, int unyongMax, float changeSpeed)
    {
        unyongText.Value = $"{currentUnyong}%";
        unyongImage.Fill((float)currentUnyong / unyongMax, changeSpeed);
    }
}
