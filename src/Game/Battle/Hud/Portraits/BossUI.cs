namespace Kelto.BattleScene;

/// <summary>Panel at the upper edge of the screen with the health and morale of a boss.</summary>
public sealed class BossUI : BattlePanel
{
    const float ChangeSeconds = 1;

    BossUIObject bossUIObject = null!;
    Character? nowBossUICharacter;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        bossUIObject = rootUI!.Get<BossUIObject>()!;
        SetupBossUI(null);
    }

    /// <summary>
    /// Selects the boss whose health the panel shows. If the given unit is no boss, the panel keeps the previous boss. If that boss is defeated, the panel
    /// shows another living boss, or is hidden if there is none.
    /// </summary>
    public void SetupBossUI(Character? nowCharacter)
    {
        if (nowCharacter is { IsBoss: true }) nowBossUICharacter = nowCharacter;
        else if (nowBossUICharacter is not { IsDead: false })
            nowBossUICharacter = Core.GetSystem<CharacterSystem>()!.EnemyAliveList.Find(static enemy => enemy.IsBoss);
        if (nowBossUICharacter is null)
        {
            Hide(false);
            return;
        }
        bossUIObject.SetCharacterData(nowBossUICharacter);
        Show(false);
    }

    public void UpdateHpFillAmount(Character nowCharacter)
    {
        if (nowCharacter == nowBossUICharacter) bossUIObject.UpdateHpFillAmount(ChangeSeconds);
    }

    /// <summary>Shows how much damage the planned attack will do to the boss. Does nothing if the panel shows another unit.</summary>
    public void SetForecast(Character unit, Forecast expected)
    {
        if (unit == nowBossUICharacter) bossUIObject.SetForecast(expected);
    }

    /// <summary>Shows how likely the boss counter-attacks or intercepts the attacker. Does nothing if the panel shows another unit.</summary>
    /// <param name="type"><see cref="CounterAttackType.NotSet"/> hides the icons.</param>
    /// <param name="percent">Chance in percent. Below 1, the icon is shown without a number.</param>
    public void SetTacticsIcon(Character unit, CounterAttackType type, int percent)
    {
        if (unit == nowBossUICharacter) bossUIObject.tactics.Set(type, percent);
    }

    public void SetUnyong(Character nowCharacter, int curUnyong)
    {
        if (nowCharacter == nowBossUICharacter) bossUIObject.SetUnyong(curUnyong, 100, ChangeSeconds);
    }
}
