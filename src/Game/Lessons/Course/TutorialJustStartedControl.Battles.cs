using Kelto.BattleScene;
using Kelto.MainScene;
using static Kelto.AddressableTools;
using static Kelto.TutorialPresetType;
using Step = Kelto.TutorialProgress;

namespace Kelto;

// The first battles. Each step explains one thing.
public sealed partial class TutorialJustStartedControl
{
    const int FullMorale = 100;

    static Fight Fight => BattleManager.GetInstance()!.Fight;

    async Task EnterFirstBattle()
    {
        SaveStep(Step.Stage1_1);
        await DownloadLabelsAsync("BattleResource", LoadUIType.Full);
        // The main menus usually load the voice lines and sprites, but this battle can start before them. Load what the battle and its result screen need.
        if (TalkLinePreset.Instance.Length == 0)
            await LoadUI.Cover(() => Task.WhenAll(TalkLinePreset.Instance.InitializeAsync(), GameManager.GetInstance()!.UISystem.InitSprite()), LoadUIType.Full);
        if (IsDestroyed) return;
        StageTools.EnterBattle(FirstBattle, LoadUIType.Full);
        TeachAttack();
    }

    void EnterBattle(int stage, Action startExplanation)
    {
        StageTools.EnterBattle(stage, LoadUIType.Full);
        startExplanation();
    }

    /// <summary>
    /// Waits until the player starts a certain battle. If the player starts another one, the tutorial afterwards shows again how to reach the right battle.
    /// </summary>
    /// <param name="startExplanation">Starts the explanations in that battle.</param>
    /// <param name="next">The next step if the player has already won the battle on another device.</param>
    void AwaitBattle(int stage, Action startExplanation, Step next)
    {
        if (m_InitType == TutorialInitType.Default && User.StageNetwork.GetStageClear(stage)) StartStep(next);
        else Events.m_onBattleStart_InitTutorial = () =>
        {
            HidePages();
            if (User.Player.NowStageID == stage) startExplanation();
            else Events.m_onBattleFinish = _ => ButtonFunctionTools.BackToMain(() =>
            {
                ButtonFunctionTools.ShowMap(0);
                ShowPageOnMainScreen(Spa1_Tip, null).Forget();
                AwaitBattle(stage, startExplanation, next);
            });
        };
    }

    /// <summary>
    /// Explains how to choose a target and a landing position.
    /// The first hit takes half of the enemy's health. The enemy neither counter-attacks nor intercepts.
    /// </summary>
    void TeachAttack()
    {
        Events.m_onBattleStart = static () => GiveFirstTurn(FirstUnit);
        Events.m_onRoundStart = continuation =>
        {
            Fight.Overrides.EnableAlwaysApply(false);
            Fight.Overrides.GMDamageRelated((int)MathF.Round(Fight.Characters.EnemyAliveList[0].GetHp() / 2f), false, false, true);
            PreventCounterAttacks();
            // Hide the standby button. The damage of the next attack was set for this unit, so no other unit must attack first.
            Core.GetUI<FunctionUI>()!.SetStandbyButtonAvailable(false);
            ShowPage(Battle_Basic1, continuation);
        };
        Events.m_onSabrelActing = HidePages;
        Events.m_onSabrelFall = continuation =>
        {
            AllowCounterAttacks();
            Core.GetUI<FunctionUI>()!.SetStandbyButtonAvailable(true);
            TeachUltimate();
            ShowPage(Battle_Basic2, continuation);
        };
        Events.m_onBattleFinish = isVictory => FinishStep(isVictory ? Step.Plot2 : Step.Stage1_1);
    }

    void TeachUltimate()
    {
        m_Progress = Step.Stage1_1_Round2;
        Events.m_onRoundStart = continuation =>
        {
            var actor = Fight.nowActionCharacter!;
            actor.SetUnyoungValue(FullMorale, Fight.Rules.OnUnyoungSet);
            actor.Appearance.ExecuteHpFillAmountUpdate();
            Core.GetUI<ActionLineUI>()!.OpenNowActionUI(actor);
            ShowPage(Battle_Ult1, continuation);
        };
        Events.m_onSabrelActing = HidePages;
    }

    void TeachElements()
    {
        SaveStep(Step.Stage1_2);
        Events.m_onRoundStart = continuation => ShowPageInBattle(Battle_Elements1, continuation);
        Events.m_onSabrelActing = () =>
        {
            HidePages();
            m_Progress = Step.Stage1_2_Wave2;
            TeachHeights();
        };
        Events.m_onBattleFinish = isVictory => FinishStep(isVictory ? Step.Talk_Sb2 : Step.Stage1_2);
    }

    /// <summary>Explains high landing positions. Enemies do not stop the next attack, because the attacker would then not reach the chosen position.</summary>
    void TeachHeights() => Events.m_onEnterWave = () =>
    {
        GiveFirstTurn(FirstUnit);
        PreventCounterAttacks();
        ShowPageInBattle(Battle_HeightObject1);
        Events.m_onSabrelActing = HidePages;
        Events.m_onSabrelFall = static continuation =>
        {
            AllowCounterAttacks();
            continuation();
        };
    };

    /// <summary>Explains the weapon types. The new companion has the first turn.</summary>
    void TeachWeapons()
    {
        SaveStep(Step.Stage1_3);
        Events.m_onBattleStart = static () => GiveFirstTurn(SecondUnit);
        Events.m_onRoundStart = continuation => ShowPageInBattle(Battle_WeaponType1, continuation);
        Events.m_onSabrelActing = () =>
        {
            HidePages();
            TeachInfo();
        };
        Events.m_onBattleFinish = isVictory => FinishStep(isVictory ? Step.Stage1_3_BackToMain : Step.Stage1_3);
    }

    /// <summary>Explains the information panel of an enemy. The step also ends if the player defeats the wave without opening the panel.</summary>
    void TeachInfo()
    {
        m_Progress = Step.Stage1_3_Wave2;
        Events.m_onEnterWave = () =>
        {
            GiveFirstTurn(SecondUnit);
            ShowPageInBattle(Battle_BattleInfo1);
            Events.m_onBattleInfoOpen = Events.m_onWaveEnd = () =>
            {
                Events.m_onBattleInfoOpen = Events.m_onWaveEnd = null;
                HidePages();
                TeachCounterAttack();
            };
        };
    }

    void TeachCounterAttack()
    {
        m_Progress = Step.Stage1_3_Wave3;
        Events.m_onEnterWave = () =>
        {
            GiveFirstTurn(FirstUnit);
            GmSetHp?.Invoke();
            Events.m_onRoundStart = static continuation =>
            {
                Fight.Overrides.GMTutorialCounterAttack(true);
                Fight.Overrides.GMMiss(false, true);
                Fight.Overrides.GMCritical(false, false);
                ShowPage(Battle_CounterAttack1, continuation);
            };
            Events.m_onSabrelActing = static () =>
            {
                Fight.Overrides.GMTutorialCounterAttack(false);
                HidePages();
            };
            Events.m_onSabrelFall = static continuation => ShowPage(Battle_CounterAttacked1, continuation);
        };
    }

    /// <summary>Until <see cref="AllowCounterAttacks"/> runs, units neither counter-attack nor intercept.</summary>
    static void PreventCounterAttacks()
    {
        Fight.Overrides.GMCounter(false, -1, false);
        Fight.Overrides.GMIntercept(false, -1, false);
    }

    static void AllowCounterAttacks()
    {
        Fight.Overrides.GMCounter_Revert();
        Fight.Overrides.GMIntercept_Revert();
    }

    /// <summary>
    /// Gives the next turn to a companion. If that companion is not in the battle, another unit of the player gets the turn.
    /// An enemy must not act, because its attack could interrupt the explanation or take the position that is explained.
    /// </summary>
    static void GiveFirstTurn(int companion)
    {
        var units = Fight.Characters.SabrelAliveList;
        if ((units.Find(unit => unit.PresetID == companion) ?? units.FirstOrDefault()) is not { } first) return;
        first.Attr.CurrentWeight = 0;
        Fight.Characters.SortOrderingList();
    }

    void FinishStep(Step next)
    {
        HidePages();
        StartStep(next);
    }

    void ShowPageInBattle(TutorialPresetType page, Action? done = null)
    {
        GmSetHp?.Invoke();
        ShowPage(page, done);
    }

    static void ShowPage(TutorialPresetType page, Action? done = null) => Lessons.ShowManager.OpenTutorialImageShow(page, done);

    static void HidePages() => Lessons.ShowManager.HideAll(null);
}
