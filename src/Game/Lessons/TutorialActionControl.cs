using Kelto.BattleScene;
using static Kelto.TutorialPresetType;

namespace Kelto;

/// <summary>
/// Where the lessons hear of what happens in the game. Each moment has an action that the current lesson waits with; it runs once.
/// Where a moment hands over how the game goes on, the lesson decides when. Some screens tell of themselves on the first visit.
/// </summary>
public sealed class TutorialActionControl : Component
{
    /// <summary>Who has won it knows battles well enough to leave them to her team.</summary>
    const int StageBeforeSweeping = 134;

    public TutorialFirstTimeShowInitType m_firstTimeShowInitType;
    public Action? m_onBattleStart, m_onBattleStart_InitTutorial, m_onEnterWave, m_onWaveEnd, m_onBattleInfoOpen, m_onSabrelActing, m_onBattleOptionUIClose;
    public Action? m_onFatigue, m_onSpaSelectionUIOpen, m_onSpaUseItemUIOpen, m_onBackToSpaUI, m_onTeamUIOpen;
    public Action<Action>? m_onRoundStart, m_onSabrelFall;

    /// <summary>Told whether the battle was won, when the player has seen how it ended.</summary>
    public Action<bool>? m_onBattleFinish;

    /// <summary>Told who was refreshed with how many tickets, each time.</summary>
    public Action<long, int>? m_onSpaUseItemUIDone;

    static Character? Actor => BattleManager.GetInstance()?.Fight.nowActionCharacter;

    static bool IsOwnTurn => Actor is { Faction: Faction.Sabrel };

    static TutorialShowManager Pages => TutorialControlManager.Instance!.ShowManager;

    /// <summary>Nothing of another player's lessons is left.</summary>
    public void Init()
    {
        m_firstTimeShowInitType = TutorialFirstTimeShowInitType.Default;
        Forget();
    }

    /// <summary>No lesson waits for anything any more.</summary>
    public void Forget()
    {
        LeaveBattle();
        m_onBattleStart_InitTutorial = m_onFatigue = m_onSpaSelectionUIOpen = m_onSpaUseItemUIOpen = m_onBackToSpaUI = m_onTeamUIOpen = null;
        m_onSpaUseItemUIDone = null;
    }

    /// <summary>What a lesson was still waiting for when its battle ended does not come up in another one.</summary>
    public void LeaveBattle()
    {
        m_onBattleStart = m_onEnterWave = m_onWaveEnd = m_onBattleInfoOpen = m_onSabrelActing = m_onBattleOptionUIClose = null;
        m_onRoundStart = m_onSabrelFall = null;
        m_onBattleFinish = null;
    }

    // ---- battles

    /// <summary>Before everything else that happens in a battle.</summary>
    public void OnBattleStart_InitTutorial() => Execute(ref m_onBattleStart_InitTutorial);

    public void OnBattleStart() => Execute(ref m_onBattleStart);

    public void OnEnterWave() => Execute(ref m_onEnterWave);

    /// <summary>All of one side have fallen. A tip that was not followed goes with them.</summary>
    public void OnWaveEnd()
    {
        Pages.HideAll(null);
        Execute(ref m_onWaveEnd);
    }

    public void OnBattleInfoOpen() => Execute(ref m_onBattleInfoOpen);

    /// <summary>An attack begins.</summary>
    public void OnCharacterActing()
    {
        if (IsOwnTurn) Execute(ref m_onSabrelActing);
    }

    /// <summary>Somebody's turn begins.</summary>
    public void OnRoundStart(Action i_done)
    {
        // A tester who plays the first battle again may bring more companions than a new player has.
        if (m_onRoundStart is null && TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa) && BattleManager.GetInstance()?.Fight.Characters.SabrelDictionary.Count > 2)
        {
            m_onRoundStart = goOn => TryOpenGeneral(Formation1, goOn);
        }
        Execute(ref m_onRoundStart, i_done);
    }

    /// <summary>Somebody has landed after her attack.</summary>
    public void OnCharacterFall(Action i_done) => Execute(ref m_onSabrelFall, i_done);

    /// <summary>A tip over the battle makes room for its menu, and comes back after it.</summary>
    public void OnBattleOptionUIOpen()
    {
        if (Pages.IsTipShowUIOn) m_onBattleOptionUIClose = Pages.RestoreTipShowUIImmadiate;
        Pages.HiswTipShowUIImmadiate();
    }

    /// <inheritdoc cref="OnBattleOptionUIOpen"/>
    public void OnBattleOptionUIClose() => Execute(ref m_onBattleOptionUIClose);

    // ---- the way there, and the spa

    /// <summary>The player wants to go to a battle. A lesson may have something else in mind.</summary>
    public void OnFatigue(Action i_done)
    {
        if (m_onFatigue is null) i_done();
        else Execute(ref m_onFatigue);
    }

    /// <summary>The player chooses who is to rest.</summary>
    public void OnSpaSelectionUIOpen() => Execute(ref m_onSpaSelectionUIOpen);

    /// <summary>She has chosen.</summary>
    public void OnBackToSpaUI() => Execute(ref m_onBackToSpaUI);

    public void OnSpaUseItemUIOpen() => Execute(ref m_onSpaUseItemUIOpen);

    public void OnSpaUseItemUIDone(long i_sbID, int i_amount) => m_onSpaUseItemUIDone?.Invoke(i_sbID, i_amount);

    public void OnTeamUIOpen() => Execute(ref m_onTeamUIOpen);

    // ---- first visits

    public void OnCharacterInfoUIOpen() => TryOpenGeneral(CharacterInfo1);

    public void OnAccessoryUIOpen() => TryOpenGeneral(Accessory1);

    public void OnWorkshopUIOpen() => TryOpenGeneral(Workshop1);

    public void OnReformUIOpen() => TryOpenGeneral(Strengthen1);

    public void OnSoulFusionUIOpen() => TryOpenGeneral(SoulFusion1);

    /// <summary>The player sees a stage that she might sweep.</summary>
    public void OnQuickBattleUIOpen()
    {
        if (User.StageNetwork.GetStageClear(StageBeforeSweeping)) TryOpenGeneral(QuickBattle1);
    }

    /// <summary>The player sees a team with a wounded member before a battle.</summary>
    public void OnWoundsSeen() => TryOpenGeneral(Wound1, OnQuickBattleUIOpen);

    /// <summary>Shows pages that the player has not seen yet, and goes on after them. What a tip told her to do she still has to do then.</summary>
    public void TryOpenGeneral(TutorialPresetType i_presetType, Action? goOn = null)
    {
        var flag = ConvertPresetTypeToFlag(i_presetType);
        if (flag == TutorialFlag.Null || !ShouldOpenFirstTimeShow(flag))
        {
            goOn?.Invoke();
            return;
        }
        var hasTip = Pages.IsTipShowUIOn;
        Pages.OpenTutorialImageShow(i_presetType, () =>
        {
            if (hasTip) Pages.RestoreTipShowUI();
            TutorialTools.AddAndSaveFinishedFirstTime(flag);
            goOn?.Invoke();
        });
    }

    public static TutorialFlag ConvertPresetTypeToFlag(TutorialPresetType i_presetType) => i_presetType switch
    {
        CharacterInfo1 => TutorialFlag.CharacterInfo,
        Accessory1 => TutorialFlag.Accessory,
        Workshop1 => TutorialFlag.Workshop,
        Strengthen1 => TutorialFlag.Reform,
        SoulFusion1 => TutorialFlag.SoulFusion,
        QuickBattle1 => TutorialFlag.QuickBattle,
        Formation1 => TutorialFlag.Formation,
        Wound1 => TutorialFlag.Wound,
        _ => TutorialFlag.Null,
    };

    public bool ShouldOpenFirstTimeShow(TutorialFlag i_flag) => m_firstTimeShowInitType switch
    {
        TutorialFirstTimeShowInitType.All => true,
        TutorialFirstTimeShowInitType.None => false,
        _ => !TutorialTools.HasFinishedFirstTime(i_flag),
    };

    // What a lesson waits with next may belong to the same moment.
    static void Execute(ref Action? hook)
    {
        var action = hook;
        hook = null;
        action?.Invoke();
    }

    static void Execute(ref Action<Action>? hook, Action goOn)
    {
        if (hook is null || !IsOwnTurn)
        {
            goOn();
            return;
        }
        var action = hook;
        hook = null;
        action(goOn);
    }
}
