using Kelto.MainScene;
using static Kelto.AddressableTools;
using static Kelto.TutorialPresetType;
using Step = Kelto.TutorialProgress;

namespace Kelto;

public sealed partial class TutorialJustStartedControl
{
    const int FirstStory = 101, FirstBattle = 102, SecondStory = 103, SecondBattle = 104, ThirdBattle = 106;
    const int FirstUnit = 1, SecondUnit = 4;

    /// <summary>Time for a first look at the main screen before the tutorial continues, in seconds.</summary>
    const float SecondsToLook = 1.8f;

    /// <summary>Time until the title of a story is completely visible, in seconds.</summary>
    const float SecondsUntilTitle = 0.9f;

    /// <summary>Analytics event: the player has received the first companion.</summary>
    const string FirstUnitReceived = "metluo";

    /// <summary>Analytics event: the player has finished the tutorial.</summary>
    const string TutorialFinished = "learnt";

    /// <summary>For developers: changes the health of the enemies in the second and third battle. Runs whenever a tutorial page opens there.</summary>
    public Action? GmSetHp;

    static TutorialControlManager Lessons => TutorialControlManager.Instance!;

    static TutorialActionControl Events => Lessons.ActionControl;

    public partial void StartTutorial()
    {
        m_Progress = TutorialTools.GetTutorialProgress();
        if (TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa)) m_Progress = Step.Talk9_Done;
        // The player has begun the tutorial on another device, so this device has no saved step. Find the current step from the progress that the server knows.
        else if (m_Progress == Step.SetPlayerName && User.StageNetwork.GetStageClear(ThirdBattle)) m_Progress = Step.Stage1_3_BackToMain;
        else if (m_Progress == Step.SetPlayerName && TutorialTools.HasFinishedFirstTime(TutorialFlag.Stage104)) m_Progress = Step.Talk_Sb2;
        StartFrom();
    }

    public partial void StartFrom()
    {
        if (m_Progress == Step.Talk9_Done && (m_InitType == TutorialInitType.StartFrom || TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa)))
            SystemTools.LoadMainSceneFirstTime(null, true);
        else StartStep(m_Progress switch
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

    void StartStep(Step step)
    {
        // The player has returned to the title during the previous step, so this tutorial no longer exists.
        if (IsDestroyed) return;
        m_Progress = step;
        switch (step)
        {
            case Step.SetPlayerName: AskForName().Forget(); break;
            case Step.Plot1: PlayStory(FirstStory, Step.AddToTeam_Sb1); break;
            case Step.AddToTeam_Sb1: AddToTeam(FirstUnit, 0, Step.Stage1_1).Forget(); break;
            case Step.Stage1_1: EnterFirstBattle().Forget(); break;
            case Step.Plot2: PlayStoryOnMainScreen(SecondStory, Step.Spoil_Sb1).Forget(); break;
            case Step.Spoil_Sb1: ShowNewUnit(FirstUnit, Step.MainScene).Forget(); break;
            case Step.MainScene: ShowMainScreen().Forget(); break;

            case Step.Stage1_2: EnterBattle(SecondBattle, TeachElements); break;
            case Step.Talk_Sb2: ShowPageOnMainScreen(Battle_FreeSb1, () => StartStep(Step.AddToTeam_Sb2)).Forget(); break;
            case Step.AddToTeam_Sb2: AddToTeam(SecondUnit, 1, Step.Spoil_Sb2).Forget(); break;
            case Step.Spoil_Sb2: ShowNewUnit(SecondUnit, Step.Talk_Sb2Received).Forget(); break;
            case Step.Talk_Sb2Received: ShowPageOnMainScreen(Battle_FreeSb2, () => AwaitBattle(ThirdBattle, TeachWeapons, Step.Stage1_3_BackToMain)).Forget(); break;

            case Step.Stage1_3: EnterBattle(ThirdBattle, TeachWeapons); break;
            case Step.Stage1_3_BackToMain: ShowTired(); break;
            case Step.Talk4_GoToSpaImmediate: GoToSpa().Forget(); break;
            case Step.Talk9_Done: End().Forget(); break;
        }
    }

    /// <summary>Saves the current step, unless a developer replays the tutorial.</summary>
    void SaveStep(Step step)
    {
        m_Progress = step;
        if (m_InitType == TutorialInitType.Default) TutorialTools.SaveTutorialProgress(step);
    }

    // ---- Steps: name, stories and first companions

    async Task AskForName()
    {
        SaveStep(Step.SetPlayerName);
        await DownloadLabelsAsync("TalkUIResource", LoadUIType.Full);
        if (!IsDestroyed)
            Dialogs.OpenInputField_ModifyName(Tools.GetSystemText(SystemText.PlayerName), "", _ => StartStep(Step.Plot1), GiveUp);

        // Returns to the title, unless a dialog is open. That dialog explains why the name was rejected, and lets the player enter another one.
        static void GiveUp()
        {
            if (Dialogs.dialogUI.Reopen is null) UserNetwork.Relogin();
        }
    }

    /// <summary>Plays a story. The screen stays black afterwards until the next battle is visible.</summary>
    void PlayStory(int stage, Step next)
    {
        SaveStep(m_Progress);
        StageTools.PlayStoryPlot(StagePreset.Instance.DictID[stage].plotMainID, stage, () => StartStep(next), Dialogs.ShowBlackBackground).Forget();
    }

    /// <summary>
    /// Opens the main screen and plays a story there. This also closes the battle, whose result would otherwise appear again after the story.
    /// The loading screen stays until the title of the story covers the main screen. After the story, the screen is black until the next step shows the main
    /// screen again.
    /// During the story, the pictures of the new companion are loaded.
    /// </summary>
    async Task PlayStoryOnMainScreen(int stage, Step next)
    {
        SaveStep(m_Progress);
        await LoadUI.Cover(async () =>
        {
            await LoadMainScene();
            if (IsDestroyed) return;
            await StageTools.PlayStoryPlot(StagePreset.Instance.DictID[stage].plotMainID, stage, () => StartStep(next), Dialogs.ShowBlackBackground);
            await MainThread.Delay(SecondsUntilTitle);
        }, LoadUIType.Full);
        if (!IsDestroyed) Dialogs.PreLoadSpoilSBData(TutorialTools.GetSb(FirstUnit)!, false).Forget();
    }

    /// <summary>Puts a companion into the first team, then starts the next step.</summary>
    async Task AddToTeam(int unit, int slot, Step next)
    {
        // A developer who replays the tutorial keeps the current teams.
        if (slot == 0 && m_InitType == TutorialInitType.Default) TutorialTools.RemoveAllTeamMebers();
        if (await LoadUI.Cover(() => TutorialTools.TrySetSabrelInFirstTeam(TutorialTools.GetSb(unit)!.ID, slot))) StartStep(next);
    }

    async Task ShowNewUnit(int unit, Step next)
    {
        SaveStep(m_Progress);
        await OpenMain();
        if (!IsDestroyed) Dialogs.OpenSpoilUIOnlySabrel([TutorialTools.GetSb(unit)!], false, () =>
        {
            if (!IsDestroyed && unit == FirstUnit) Outside.Analytics.Send(FirstUnitReceived, $"{User.AccountNetwork.GetAccountID()}");
            StartStep(next);
        });
    }

    // ---- Steps on the main screen

    async Task ShowMainScreen()
    {
        await OpenMain();
        SystemUI.GetInstance()?.HideBlackBackground();
        if (!IsDestroyed) await Lessons.ShowManager.BlockInputAndWait(SecondsToLook);
        if (IsDestroyed) return;
        await ShowPageOnMainScreen(TutorialPresetType.MainScene, () =>
        {
            if (IsDestroyed) return;
            TutorialTools.AddAndSaveFinishedFirstTime(TutorialFlag.MainScene);
            MainManager.GetInstance()?.topMainUIControl.CheckLoginBonus(static () => MainManager.GetInstance()?.CheckMailBox(), handleError: static _ => true).Forget();
            AwaitBattle(SecondBattle, TeachElements, Step.Talk_Sb2);
        });
    }

    /// <summary>Opens the main screen and shows a tutorial page there.</summary>
    async Task ShowPageOnMainScreen(TutorialPresetType page, Action? done)
    {
        SaveStep(m_Progress);
        await OpenMain();
        if (!IsDestroyed) ShowPage(page, done);
    }

    /// <summary>Opens the main menus and waits until they are visible. If they are already open, the current screen stays.</summary>
    static async Task OpenMain()
    {
        await LoadMainScene();
        await MainThread.Until(static () => !LoadUI.HidesScreen);
    }

    static async Task LoadMainScene()
    {
        if (GameManager.GetInstance()!.m_nowScene == "MainScene") return;
        var opened = new TaskCompletionSource();
        SystemTools.LoadMainSceneFirstTime(() => opened.TrySetResult(), false);
        await opened.Task;
    }

    /// <summary>Ends the tutorial: shows the remaining companions and unlocks all functions.</summary>
    async Task End()
    {
        await OpenMain();
        if (IsDestroyed) return;
        var knownUnits = User.SabrelNetwork.SabrelDict.Keys.ToHashSet();
        ShowPage(Spa8, () =>
        {
            TutorialTools.AddAndSaveFinishedFirstTime(TutorialFlag.Spa, () =>
            {
                TutorialTools.DeleteKey();
                Dialogs.OpenSpoilUIOnlySabrel([.. User.SabrelNetwork.SabrelDict.Values.Where(unit => !knownUnits.Contains(unit.ID))], false, Open);
            });
        });

        void Open()
        {
            if (IsDestroyed) return;
            Outside.Analytics.Send(TutorialFinished, $"{User.AccountNetwork.GetAccountID()}");
            // After the news and the message about unlocked functions, show a tip that tells the player what to do next.
            MainManager.GetInstance()!.topMainUIControl.OpenNormalNewsUI(static () => Lessons.AccessControl.TryGrantAccess(static () =>
            {
                ShowPage(Spa8_Team);
                Events.m_onTeamUIOpen = Events.m_onBattleStart_InitTutorial = HidePages;
                // A login after the tutorial starts the notices with the main screen. They also give the reward of a new day.
                Notices.Begin();
            }));
        }
    }
}
