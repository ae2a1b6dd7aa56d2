using Kelto.MainScene;
using static Kelto.AddressableTools;
using static Kelto.TutorialPresetType;
using Step = Kelto.TutorialProgress;

namespace Kelto;

/// <summary>
/// The first steps of a new player: her name, the first stories and battles, the first companions and the spa. Each is kept on the device when it
/// begins, so that she goes on there after whatever has interrupted her. What the server refuses leads to the title, and from there to the same step.
/// </summary>
public sealed partial class TutorialJustStartedControl : Component
{
    const int FirstStory = 101, FirstBattle = 102, SecondStory = 103, SecondBattle = 104, ThirdBattle = 106;
    const int FirstUnit = 1, SecondUnit = 4;

    /// <summary>So long a new player has her new home to herself before the lamp speaks.</summary>
    const float SecondsToLook = 1.8f;

    /// <summary>The title of a story is clear by then.</summary>
    const float SecondsUntilTitle = 0.9f;

    /// <summary>What the outside counts.</summary>
    const string MetFirstUnit = "metluo", LearnedAll = "learnt";

    public TutorialInitType m_InitType;
    public Step m_Progress;

    /// <summary>What developers let happen to the foes of the second and the third battle when a page opens.</summary>
    public Action? GmSetHp;

    static TutorialControlManager Lessons => TutorialControlManager.Instance!;

    static TutorialActionControl Moments => Lessons.ActionControl;

    /// <summary>Leads the player on from where she left off. Whoever knows the way comes to the main screen.</summary>
    public void StartTutorial()
    {
        m_Progress = TutorialTools.GetTutorialProgress();
        if (TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa)) m_Progress = Step.Talk9_Done;
        // Another device may have kept the step.
        else if (m_Progress == Step.SetPlayerName && User.StageNetwork.GetStageClear(ThirdBattle)) m_Progress = Step.Stage1_3_BackToMain;
        else if (m_Progress == Step.SetPlayerName && TutorialTools.HasFinishedFirstTime(TutorialFlag.Stage104)) m_Progress = Step.Talk_Sb2;
        StartFrom();
    }

    /// <summary>Begins with the current step, or with the one that leads up to it.</summary>
    public void StartFrom()
    {
        if (m_Progress == Step.Talk9_Done && (m_InitType == TutorialInitType.StartFrom || TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa)))
            SystemTools.LoadMainSceneFirstTime(null, true);
        else Go(m_Progress switch
        {
            <= Step.Plot1 or Step.Talk_Sb2Received or Step.Talk9_Done => m_Progress,
            <= Step.Stage1_1_Round2 => Step.AddToTeam_Sb1,
            <= Step.MainScene => m_Progress,
            <= Step.Stage1_2_Wave2 => Step.Stage1_2,
            <= Step.Spoil_Sb2 => Step.Talk_Sb2,
            <= Step.Stage1_3_Wave3 => Step.Stage1_3,
            _ => Step.Stage1_3_BackToMain,
        });
    }

    void Go(Step step)
    {
        // The player has gone back to the title meanwhile.
        if (this == null) return;
        m_Progress = step;
        switch (step)
        {
            case Step.SetPlayerName: AskForName().Forget(); break;
            case Step.Plot1: Tell(FirstStory, Step.AddToTeam_Sb1); break;
            case Step.AddToTeam_Sb1: Join(FirstUnit, 0, Step.Stage1_1).Forget(); break;
            case Step.Stage1_1: EnterFirstBattle().Forget(); break;
            case Step.Plot2: TellAtHome(SecondStory, Step.Spoil_Sb1).Forget(); break;
            case Step.Spoil_Sb1: Welcome(FirstUnit, Step.MainScene).Forget(); break;
            case Step.MainScene: ShowHome().Forget(); break;

            case Step.Stage1_2: EnterBattle(SecondBattle, TeachElements); break;
            case Step.Talk_Sb2: ShowAtHome(Battle_FreeSb1, () => Go(Step.AddToTeam_Sb2)).Forget(); break;
            case Step.AddToTeam_Sb2: Join(SecondUnit, 1, Step.Spoil_Sb2).Forget(); break;
            case Step.Spoil_Sb2: Welcome(SecondUnit, Step.Talk_Sb2Received).Forget(); break;
            case Step.Talk_Sb2Received: ShowAtHome(Battle_FreeSb2, () => AwaitBattle(ThirdBattle, TeachWeapons, Step.Stage1_3_BackToMain)).Forget(); break;

            case Step.Stage1_3: EnterBattle(ThirdBattle, TeachWeapons); break;
            case Step.Stage1_3_BackToMain: ShowTired(); break;
            case Step.Talk4_GoToSpaImmediate: GoToSpa().Forget(); break;
            case Step.Talk9_Done: End().Forget(); break;
        }
    }

    /// <summary>A developer's replay leaves no trace.</summary>
    void Keep(Step step)
    {
        m_Progress = step;
        if (m_InitType == TutorialInitType.Default) TutorialTools.SaveTutorialProgress(step);
    }

    // ---- who she is, and who goes with her

    async Task AskForName()
    {
        Keep(Step.SetPlayerName);
        await DownloadLabelsAsync("TalkUIResource", LoadUIType.Full);
        if (this != null)
            Dialogs.OpenInputField_ModifyName(Tools.GetSystemText(SystemText.PlayerName), "", _ => Go(Step.Plot1), GiveUp);

        // A dialog that tells why the name was not taken is read first, and leads on by itself.
        static void GiveUp()
        {
            if (Dialogs.dialogUI.Reopen is null) UserNetwork.Relogin();
        }
    }

    /// <summary>What lies behind stays dark until the battle that follows can be seen.</summary>
    void Tell(int stage, Step next)
    {
        Keep(m_Progress);
        StageTools.PlayStoryPlot(StagePreset.Instance.DictID[stage].plotMainID, stage, () => Go(next), Dialogs.ShowBlackBackground).Forget();
    }

    /// <summary>
    /// The battle before it is left first, or how it ended would be seen again between the story and what follows. The main screen, where nobody waits yet,
    /// stays covered until the title of the story does so, and is dark after it. Whoever comes then is fetched meanwhile.
    /// </summary>
    async Task TellAtHome(int stage, Step next)
    {
        Keep(m_Progress);
        await LoadUI.Cover(async () =>
        {
            await EnterMain();
            if (this == null) return;
            await StageTools.PlayStoryPlot(StagePreset.Instance.DictID[stage].plotMainID, stage, () => Go(next), Dialogs.ShowBlackBackground);
            await MainThread.Delay(SecondsUntilTitle);
        }, LoadUIType.Full);
        if (this != null) Dialogs.PreLoadSpoilSBData(TutorialTools.GetSb(FirstUnit)!, false).Forget();
    }

    /// <summary>Puts a unit into the first team.</summary>
    async Task Join(int unit, int slot, Step next)
    {
        // A developer who plays it again keeps her teams.
        if (slot == 0 && m_InitType == TutorialInitType.Default) TutorialTools.RemoveAllTeamMebers();
        if (await LoadUI.Cover(() => TutorialTools.TrySetSabrelInFirstTeam(TutorialTools.GetSb(unit)!.ID, slot))) Go(next);
    }

    async Task Welcome(int unit, Step next)
    {
        Keep(m_Progress);
        await OpenMain();
        if (this != null) Dialogs.OpenSpoilUIOnlySabrel([TutorialTools.GetSb(unit)!], false, () =>
        {
            if (this != null && unit == FirstUnit) Outside.Analytics.Send(MetFirstUnit, $"{User.AccountNetwork.GetAccountID()}");
            Go(next);
        });
    }

    // ---- the main screen

    async Task ShowHome()
    {
        await OpenMain();
        SystemUI.GetInstance()?.HideBlackBackground();
        if (this != null) await Lessons.ShowManager.LetLook(SecondsToLook);
        if (this == null) return;
        await ShowAtHome(TutorialPresetType.MainScene, () =>
        {
            if (this == null) return;
            TutorialTools.AddAndSaveFinishedFirstTime(TutorialFlag.MainScene);
            MainManager.GetInstance()?.topMainUIControl.CheckLoginBonus(static () => MainManager.GetInstance()?.CheckMailBox(), refused: static _ => true).Forget();
            AwaitBattle(SecondBattle, TeachElements, Step.Talk_Sb2);
        });
    }

    /// <summary>Tells something on the main screen.</summary>
    async Task ShowAtHome(TutorialPresetType page, Action? seen)
    {
        Keep(m_Progress);
        await OpenMain();
        if (this != null) Show(page, seen);
    }

    /// <summary>The task ends when it can be seen. A player who has gone elsewhere meanwhile is left alone.</summary>
    static async Task OpenMain()
    {
        await EnterMain();
        await MainThread.Until(static () => !LoadUI.HidesScreen);
    }

    static async Task EnterMain()
    {
        if (GameManager.GetInstance()!.m_nowScene == "MainScene") return;
        var opened = new TaskCompletionSource();
        SystemTools.LoadMainSceneFirstTime(() => opened.TrySetResult(), false);
        await opened.Task;
    }

    /// <summary>The game is open now, and the other companions join her.</summary>
    async Task End()
    {
        await OpenMain();
        if (this == null) return;
        var known = User.SabrelNetwork.SabrelDict.Keys.ToHashSet();
        Show(Spa8, () =>
        {
            TutorialTools.AddAndSaveFinishedFirstTime(TutorialFlag.Spa, () =>
            {
                TutorialTools.DeleteKey();
                Dialogs.OpenSpoilUIOnlySabrel([.. User.SabrelNetwork.SabrelDict.Values.Where(unit => !known.Contains(unit.ID))], false, Open);
            });
        });

        void Open()
        {
            if (this == null) return;
            Outside.Analytics.Send(LearnedAll, $"{User.AccountNetwork.GetAccountID()}");
            // What to do next comes last, and the news on her next visit.
            Lessons.AccessControl.TryGrantAccess(static () =>
            {
                Show(Spa8_Team);
                Moments.m_onTeamUIOpen = Moments.m_onBattleStart_InitTutorial = HidePages;
            });
        }
    }
}
