namespace Kelto.BattleScene;

/// <summary>The gauge of a chief.</summary>
public sealed class BossUIObject : CharacterUIBaseObject
{
    [Authored] public Text nameText = null!;

    /// <summary>What the last blows have taken; it follows the health a moment later.</summary>
    [Authored] public Image lossImage = null!;

    public override void SetCharacterData(Character unit)
    {
        base.SetCharacterData(unit);
        nameText.Value = unit.Name;
    }

    public override void UpdateHpFillAmount(float changeSpeed)
    {
        base.UpdateHpFillAmount(changeSpeed);
        if (NowCharacter is { } unit) lossImage.Fill(unit.HpProportion, changeSpeed)?.After(changeSpeed / 2);
    }
}
