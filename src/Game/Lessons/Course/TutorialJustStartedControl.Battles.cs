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
        Keep(Step.Stage1_1);
        var isAllThere = GetDownloadSize("BattleResource") == 0;
        await DownloadLabelsAsync("BattleResource", LoadUIType.Full);
        // The battle needs voice lines, and its result screen needs the sprites.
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

    /// <summary>
    /// Waits until the player starts a certain battle. If the player starts another one, the tutorial afterwards shows again how to reach the right battle.
    /// </summary>
    /// <param name="teach">Starts the explanations in that battle.</param>
    /// <param name="next">The next step if the player has already won the battle on another device.</param>
    void AwaitBattle(int stage, Action teach, Step next)
    {
        if (m_InitType == TutorialInitType.Default && User.StageNetwork.GetStageClear(stage)) Go(next);
        else Moments.m_onBattleStart_InitTutorial = () =>
        {
            HidePages();
            if (User.Player.NowStageID == stage) teach();
            else Moments.m_onBattleFinish = _ => ButtonFunctionTools.BackToMain(() =>
            {
                ButtonFunctionTools.ShowMap(0);
                ShowAtHome(Spa1_Tip, null).Forget();
                AwaitBattle(stage, teach, next);
            });
        };
    }

    /// <summary>
    /// Explains how to choose a target and a landing position.
    /// The first hit takes half of the enemy's health. The enemy neither counter-attacks nor intercepts.
    /// </summary>
    void TeachAttack()
    {
        Moments.m_onBattleStart = static () => LetBegin(FirstUnit);
        Moments.m_onRoundStart = goOn =>
        {
            Fight.Overrides.EnableAlwaysApply(false);
            Fight.Overrides.GMDamageRelated((int)MathF.Round(Fight.Characters.EnemyAliveList[0].GetHp() / 2f), false, false, true);
            Fight.Overrides.GMCounter(false, -1, false);
            Fight.Overrides.GMIntercept(false, -1, false);
            // Hide the standby button, because the damage above was set for this unit's attack.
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

    /// <summary>Explains the weapon types. The new companion has the first turn.</summary>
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

    /// <summary>Explains the information panel of an enemy. The step also ends if the player defeats the wave without opening the panel.</summary>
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
    /// Gives the next turn to a companion. If that companion is not in the battle, another unit of the player gets the turn.
    /// An enemy must not act, because its attack could interrupt the explanation or take the position that is explained.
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
