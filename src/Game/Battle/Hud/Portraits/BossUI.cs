namespace Kelto.BattleScene;

/// <summary>Shows the health and morale of a boss at the upper edge.</summary>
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
    /// Selects the boss that the panel shows: the given unit if it is a boss, otherwise the previous boss. After the defeat of that boss, it is another living
    /// boss. Hides the panel if there is none.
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

    /// <summary>Shows the expected damage of the planned attack. Does nothing if the panel shows another unit.</summary>
    public void SetForecast(Character unit, Forecast expected)
    {
        if (unit == nowBossUICharacter) bossUIObject.SetForecast(expected);
    }

    /// <summary>Shows the chance that the boss counter-attacks or intercepts the planned attack. Does nothing if the panel shows another unit.</summary>
    /// <inheritdoc cref="TacticsIcons.Set"/>
    public void SetTacticsIcon(Character unit, CounterAttackType type, int percent)
    {
        if (unit == nowBossUICharacter) bossUIObject.tactics.Set(type, percent);
    }

    public void SetUnyong(Character nowCharacter, int curUnyong)
    {
        if (nowCharacter == nowBossUICharacter) bossUIObject.SetUnyong(curUnyong, 100, ChangeSeconds);
    }
}
