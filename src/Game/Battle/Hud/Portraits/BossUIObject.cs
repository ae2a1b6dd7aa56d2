namespace Kelto.BattleScene;

/// <summary>
/// Large health bar of a boss at the upper edge of the screen. It also shows the expected damage of the planned attack, and the chance of a counter-attack.
/// </summary>
public sealed class BossUIObject : CharacterUIBaseObject
{
    [Authored] public Text nameText = null!;

    /// <summary>
    /// Second bar behind the health bar. After a hit, it shrinks later than the health bar, so that the player sees how much health was lost.
    /// </summary>
    [Authored] public Image lossImage = null!;

    [Authored] public LossMark lossMark = null!;
    [Authored] public Figures forecast = null!;
    [Authored] public TacticsIcons tactics = null!;

    public override void SetCharacterData(Character unit)
    {
        base.SetCharacterData(unit);
        nameText.Value = unit.Name;
        SetForecast(default);
        tactics.Set(CounterAttackType.NotSet, 0);
    }

    /// <summary>Shows how much damage the planned attack will do to the boss.</summary>
    public void SetForecast(Forecast expected)
    {
        lossMark.Show(NowCharacter!, expected);
        (forecast.Value, forecast.Font, forecast.Object.ActiveSelf) = (expected.Text, expected.Font, expected.Damage > 0);
    }

    public override void UpdateHpFillAmount(float changeSpeed)
    {
        base.UpdateHpFillAmount(changeSpeed);
        if (NowCharacter is { } unit) lossImage.Fill(unit.HpProportion, changeSpeed)?.After(changeSpeed / 2);
    }
}
