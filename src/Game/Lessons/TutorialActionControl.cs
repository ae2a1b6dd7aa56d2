using Kelto.BattleScene;
using static Kelto.TutorialPresetType;

namespace Kelto;

/// <summary>
/// Receives events from the game and passes them to the current tutorial step. Each event has a callback that the step sets.
/// Most callbacks run only once. If an event passes a continuation, the tutorial step decides when the game continues.
/// This class also shows the introduction of a screen on the player's first visit.
/// </summary>
public sealed class TutorialActionControl : Component
{
    /// <summary>ID of the stage that the player must clear before the game explains quick battles.</summary>
    const int StageBeforeQuickBattle = 134;

    public TutorialFirstTimeShowInitType m_firstTimeShowInitType;
    public Action? m_onBattleStart, m_onBattleStart_InitTutorial, m_onEnterWave, m_onWaveEnd, m_onBattleInfoOpen, m_onSabrelActing, m_onBattleOptionUIClose;
    public Action? m_onFatigue, m_onSpaSelectionUIOpen, m_onSpaUseItemUIOpen, m_onBackToSpaUI, m_onTeamUIOpen;
    public Action<Action>? m_onRoundStart, m_onSabrelFall;

    /// <summary>Called after the player has seen the battle result. The argument is true if the player has won.</summary>
    public Action<bool>? m_onBattleFinish;

    /// <summary>Called each time the player refreshes a unit in the spa, with the unit's ID and the number of tickets used.</summary>
    public Action<long, int>? m_onSpaUseItemUIDone;

    static Character? Actor => BattleManager.GetInstance()?.Fight.nowActionCharacter;

    static bool IsOwnTurn => Actor is { Faction: Faction.Sabrel };

    static TutorialShowManager Pages => TutorialControlManager.Instance!.ShowManager;

    /// <summary>Resets the tutorial events, so that nothing remains from another player.</summary>
    public void Init()
    {
        m_firstTimeShowInitType = TutorialFirstTimeShowInitType.Default;
        RemoveCallbacks();
    }

    /// <summary>Removes all callbacks of the tutorial steps.</summary>
    public void RemoveCallbacks()
    {
        RemoveBattleCallbacks();
        m_onBattleStart_InitTutorial = m_onFatigue = m_onSpaSelectionUIOpen = m_onSpaUseItemUIOpen = m_onBackToSpaUI = m_onTeamUIOpen = null;
        m_onSpaUseItemUIDone = null;
    }

    /// <summary>Removes the callbacks for battle events, so that they do not run in a later battle.</summary>
    public void RemoveBattleCallbacks()
    {
        m_onBattleStart = m_onEnterWave = m_onWaveEnd = m_onBattleInfoOpen = m_onSabrelActing = m_onBattleOptionUIClose = null;
        m_onRoundStart = m_onSabrelFall = null;
        m_onBattleFinish = null;
    }

    // ---- Events during a battle

    /// <summary>Called before all other events of a battle.</summary>
    public void OnBattleStart_InitTutorial() => Execute(ref m_onBattleStart_InitTutorial);

    public void OnBattleStart() => Execute(ref m_onBattleStart);

    public void OnEnterWave() => Execute(ref m_onEnterWave);

    /// <summary>Called when all units of one side are defeated. Closes the current tip, even if the player has not followed it.</summary>
    public void OnWaveEnd()
    {
        Pages.HideAll(null);
        Execute(ref m_onWaveEnd);
    }

    public void OnBattleInfoOpen() => Execute(ref m_onBattleInfoOpen);

    /// <summary>Called when an attack begins.</summary>
    public void OnCharacterActing()
    {
        if (IsOwnTurn) Execute(ref m_onSabrelActing);
    }

    /// <summary>Called when a unit's turn begins.</summary>
    public void OnRoundStart(Action i_done)
    {
        // A developer who replays the first battle may have more companions than a new player. Explain formations only after the tutorial.
        if (m_onRoundStart is null && TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa) && BattleManager.GetInstance()?.Fight.Characters.SabrelDictionary.Count > 2)
        {
            m_onRoundStart = continuation => TryOpenGeneral(Formation1, continuation);
        }
        Execute(ref m_onRoundStart, i_done);
    }

    /// <summary>Called when a unit has ended its attack and is on the ground again.</summary>
    public void OnCharacterFall(Action i_done) => Execute(ref m_onSabrelFall, i_done);

    /// <summary>Hides the tip while the battle menu is open.</summary>
    public void OnBattleOptionUIOpen()
    {
        if (Pages.IsTipShowUIOn) m_onBattleOptionUIClose = Pages.RestoreTipShowUIImmadiate;
        Pages.HiswTipShowUIImmadiate();
    }

    /// <summary>Shows the tip again when the battle menu closes.</summary>
    public void OnBattleOptionUIClose() => Execute(ref m_onBattleOptionUIClose);

    // ---- Events at the start of a battle, and in the spa

    /// <summary>Called when the player wants to start a battle. A tutorial step can replace the start of the battle with its own action.</summary>
    public void OnFatigue(Action i_done)
    {
        if (m_onFatigue is null) i_done();
        else Execute(ref m_onFatigue);
    }

    /// <summary>Called when the player opens the selection of companions for the spa.</summary>
    public void OnSpaSelectionUIOpen() => Execute(ref m_onSpaSelectionUIOpen);

    /// <summary>Called when the player returns from the selection to the spa.</summary>
    public void OnBackToSpaUI() => Execute(ref m_onBackToSpaUI);

    public void OnSpaUseItemUIOpen() => Execute(ref m_onSpaUseItemUIOpen);

    public void OnSpaUseItemUIDone(long i_sbID, int i_amount) => m_onSpaUseItemUIDone?.Invoke(i_sbID, i_amount);

    public void OnTeamUIOpen() => Execute(ref m_onTeamUIOpen);

    // ---- Events of screens that are explained when the player opens them for the first time

    public void OnCharacterInfoUIOpen() => TryOpenGeneral(CharacterInfo1);

    public void OnAccessoryUIOpen() => TryOpenGeneral(Accessory1);

    public void OnWorkshopUIOpen() => TryOpenGeneral(Workshop1);

    public void OnReformUIOpen() => TryOpenGeneral(Strengthen1);

    public void OnSoulFusionUIOpen() => TryOpenGeneral(SoulFusion1);

    /// <summary>Called when the player opens a stage. Explains quick battles, which complete a stage without a fight, if they are already unlocked.</summary>
    public void OnQuickBattleUIOpen()
    {
        if (User.StageNetwork.GetStageClear(StageBeforeQuickBattle)) TryOpenGeneral(QuickBattle1);
    }

    /// <summary>Called when the player sees a team with a wounded member before a battle.</summary>
    public void OnWoundsSeen() => TryOpenGeneral(Wound1, OnQuickBattleUIOpen);

    /// <summary>
    /// Shows a tutorial page unless the player has already seen it, then calls <paramref name="continuation"/>. A tip that was visible before is displayed again.
    /// </summary>
    public void TryOpenGeneral(TutorialPresetType i_presetType, Action? continuation = null)
    {
        var flag = ConvertPresetTypeToFlag(i_presetType);
        if (flag == TutorialFlag.Null || !ShouldOpenFirstTimeShow(flag))
        {
            continuation?.Invoke();
            return;
        }
        var hasTip = Pages.IsTipShowUIOn;
        Pages.OpenTutorialImageShow(i_presetType, () =>
        {
            if (hasTip) Pages.RestoreTipShowUI();
            TutorialTools.AddAndSaveFinishedFirstTime(flag);
            continuation?.Invoke();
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

    // Clear the callback before the call: the action may set a new callback for the same event.
    static void Execute(ref Action? callback)
    {
        var action = callback;
        callback = null;
        action?.Invoke();
    }

    static void Execute(ref Action<Action>? callback, Action continuation)
    {
        if (callback is null || !IsOwnTurn)
        {
            continuation();
            return;
        }
        var action = callback;
        callback = null;
        action(continuation);
    }
}
