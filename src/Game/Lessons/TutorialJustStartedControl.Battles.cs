using Kelto.BattleScene;
using Kelto.MainScene;
using static Kelto.AddressableTools;
using static Kelto.TutorialPresetType;
using Step = Kelto.TutorialProgress;

namespace Kelto;

// What is learned in the first battles, a thing at a time.
public sealed partial class TutorialJustStartedControl
{
    const int FullMorale = 100;

    static Fight Fight => BattleManager.GetInstance()!.Fight;

    async Task EnterFirstBattle()
    {
        Keep(Step.Stage1_1);
        var isAllThere = GetDownloadSize("BattleResource") == 0;
        await DownloadLabelsAsync("BattleResource", LoadUIType.Full);
        // What she says in it, and what its loot is shown on.
        if (TalkLinePreset.Instance.Length == 0)
            await LoadUI.Cover(() => Task.WhenAll(TalkLinePreset.Instance.InitializeAsync(), GameManager.GetInstance()!.UISystem.InitSprite()), LoadUIType.Full);
        if (this == null) return;
        StageTools.EnterBattle(FirstBattle, isAllThere ? LoadUIType.Full : LoadUIType.Simple);
        TeachAttack();
    }

    void EnterBattle(int stage, Action teach)
    {
        StageTools.EnterBattle(stage, LoadUIType.Full);
        teach();
    }

    /// <summary>The player goes there by herself. After a fight elsewhere she is shown the way again.</summary>
    /// <param name="next">Where she goes on if she has won there already, on another device.</param>
    void AwaitBattle(int stage, Action teach, Step next)
    {
        if (m_InitType == TutorialInitType.Default && User.StageNetwork.GetStageClear(stage)) Go(next);
        else Moments.m_onBattleStart_InitTutorial = () =>
        {
            HidePages();
            if (User.Player.NowStageID == stage) teach();
            else Moments.m_onBattleFinish = _ => ButtonFunctionTools.BackToMain(() =>
            {
                StageChooseUI.SetStageShow(0);
                ShowAtHome(Spa1_Tip, null).Forget();
                AwaitBattle(stage, teach, next);
            });
        };
    }

    /// <summary>Whom to attack, and where to land. The first blow does half of the work, and nothing keeps her from landing there.</summary>
    void TeachAttack()
    {
        Moments.m_onBattleStart = static () => LetBegin(FirstUnit);
        Moments.m_onRoundStart = goOn =>
        {
            Fight.Overrides.EnableAlwaysApply(false);
            Fight.Overrides.GMDamageRelated((int)MathF.Round(Fight.Characters.EnemyAliveList[0].GetHp() / 2f), false, false, true);
            Fight.Overrides.GMCounter(false, -1, false);
            Fight.Overrides.GMIntercept(false, -1, false);
            // Else the prepared blow would be somebody else's.
            Core.GetUI<FunctionUI>()!.SetStandbyButtonAvailable(false);
            Show(Battle_Basic1, goOn);
        };
        Moments.m_onSabrelActing = HidePages;
        Moments.m_onSabrelFall = goOn =>
        {
            Fight.Overrides.GMCounter_Revert();
            Fight.Overrides.GMIntercept_Revert();
            Core.GetUI<FunctionUI>()!.SetStandbyButtonAvailable(true);
            TeachUltimate();
            Show(Battle_Basic2, goOn);
        };
        Moments.m_onBattleFinish = isVictory => Leave(isVictory ? Step.Plot2 : Step.Stage1_1);
    }

    void TeachUltimate()
    {
        m_Progress = Step.Stage1_1_Round2;
        Moments.m_onRoundStart = goOn =>
        {
            var actor = Fight.nowActionCharacter!;
            actor.SetUnyoungValue(FullMorale, Fight.Rules.OnUnyoungSet);
            actor.Appearance.ExecuteHpFillAmountUpdate();
            Core.GetUI<ActionLineUI>()!.OpenNowActionUI(actor);
            Show(Battle_Ult1, goOn);
        };
        Moments.m_onSabrelActing = HidePages;
    }

    void TeachElements()
    {
        Keep(Step.Stage1_2);
        Moments.m_onRoundStart = goOn => ShowInFight(Battle_Elements1, goOn);
        Moments.m_onSabrelActing = () =>
        {
            HidePages();
            m_Progress = Step.Stage1_2_Wave2;
            TeachHeights();
        };
        Moments.m_onBattleFinish = isVictory => Leave(isVictory ? Step.Talk_Sb2 : Step.Stage1_2);
    }

    void TeachHeights() => Moments.m_onEnterWave = () =>
    {
        LetBegin(FirstUnit);
        ShowInFight(Battle_HeightObject1);
        Moments.m_onSabrelActing = HidePages;
    };

    /// <summary>The new companion begins.</summary>
    void TeachWeapons()
    {
        Keep(Step.Stage1_3);
        Moments.m_onBattleStart = static () => LetBegin(SecondUnit);
        Moments.m_onRoundStart = goOn => ShowInFight(Battle_WeaponType1, goOn);
        Moments.m_onSabrelActing = () =>
        {
            HidePages();
            TeachInfo();
        };
        Moments.m_onBattleFinish = isVictory => Leave(isVictory ? Step.Stage1_3_BackToMain : Step.Stage1_3);
    }

    /// <summary>The player looks at what is known of a foe, or has no need to.</summary>
    void TeachInfo()
    {
        m_Progress = Step.Stage1_3_Wave2;
        Moments.m_onEnterWave = () =>
        {
            LetBegin(SecondUnit);
            ShowInFight(Battle_BattleInfo1);
            Moments.m_onBattleInfoOpen = Moments.m_onWaveEnd = () =>
            {
                Moments.m_onBattleInfoOpen = Moments.m_onWaveEnd = null;
                HidePages();
                TeachCounterAttack();
            };
        };
    }

    void TeachCounterAttack()
    {
        m_Progress = Step.Stage1_3_Wave3;
        Moments.m_onEnterWave = () =>
        {
            LetBegin(FirstUnit);
            GmSetHp?.Invoke();
            Moments.m_onRoundStart = static goOn =>
            {
                Fight.Overrides.GMTutorialCounterAttack(true);
                Fight.Overrides.GMMiss(false, true);
                Fight.Overrides.GMCritical(false, false);
                Show(Battle_CounterAttack1, goOn);
            };
            Moments.m_onSabrelActing = static () =>
            {
                Fight.Overrides.GMTutorialCounterAttack(false);
                HidePages();
            };
            Moments.m_onSabrelFall = static goOn => Show(Battle_CounterAttacked1, goOn);
        };
    }

    /// <summary>
    /// Gives the turn to a companion, or else to another one: while the lamp speaks no foe strikes, or takes the place that it speaks of.
    /// </summary>
    static void LetBegin(int companion)
    {
        var own = Fight.Characters.SabrelAliveList;
        if ((own.Find(unit => unit.PresetID == companion) ?? own.FirstOrDefault()) is not { } first) return;
        first.Attr.CurrentWeight = 0;
        Fight.Characters.SortOrderingList();
    }

    void Leave(Step next)
    {
        HidePages();
        Go(next);
    }

    void ShowInFight(TutorialPresetType page, Action? seen = null)
    {
        GmSetHp?.Invoke();
        Show(page, seen);
    }

    static void Show(TutorialPresetType page, Action? seen = null) => Lessons.ShowManager.OpenTutorialImageShow(page, seen);

    static void HidePages() => Lessons.ShowManager.HideAll(null);
}
