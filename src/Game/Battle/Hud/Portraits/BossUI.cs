namespace Kelto.BattleScene;

/// <summary>Shows how a chief is, over the battlefield.</summary>
public sealed class BossUI : BattlePanel
{
    const float ChangeSeconds = 1;

    BossUIObject bossUIObject = null!;
    Character? nowBossUICharacter;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        bossUIObject = rootUI!.Get<BossUIObject>()!;
        SetBossData(Core.GetSystem<CharacterSystem>()!.Boss_Initial);
        ShowOrHide();
    }

    /// <summary>A chief who acts or is aimed at takes the gauge over. Else it stays as long as the one lives who has it.</summary>
    public void SetupBossUI(Character? nowCharacter)
    {
        if (nowCharacter is { IsBoss: true }) SetBossData(nowCharacter);
        else if (nowBossUICharacter is { IsDead: false }) SetBossData(nowBossUICharacter);
        else nowBossUICharacter = null;
        ShowOrHide();
    }

    public void SetBossData(Character? boss)
    {
        if (boss is null) return;
        nowBossUICharacter = boss;
        bossUIObject.SetCharacterData(boss);
    }

    public void UpdateHpFillAmount(Character nowCharacter)
    {
        if (nowCharacter == nowBossUICharacter) bossUIObject.UpdateHpFillAmount(ChangeSeconds);
    }

    public void SetUnyong(Character nowCharacter, int curUnyong)
    {
        if (nowCharacter == nowBossUICharacter) bossUIObject.SetUnyong(curUnyong, 100, ChangeSeconds);
    }

    void ShowOrHide()
    {
        if (nowBossUICharacter is null) Hide(false);
        else Show(false);
    }
}
