using Kelto.BattleScene;
using Kelto.MainScene;
using Kelto.Networking;
using static Kelto.AddressableTools;
using static Kelto.TutorialPresetType;

namespace Kelto;

/// <summary>
/// The first steps of a new player: her name, the first stories and battles, the first companions and the spa. Each step is kept on the device
/// as soon as it begins, so that she goes on there after whatever has interrupted her.
/// </summary>
public sealed class TutorialJustStartedControl : Component
{
    const int FirstPlot = 101, FirstBattle = 102, SecondPlot = 103, SecondBattle = 104, ThirdBattle = 106;
    const int FirstUnit = 1, SecondUnit = 4, FullMorale = 100;

    /// <summary>What the outside counts.</summary>
    const string MetFirstUnit = "metluo", LearnedAll = "learnt";

    public TutorialInitType m_InitType;
    public TutorialProgress m_Progress;

    static UserNetwork User => UserNetwork.GetInstance()!;

    static TutorialControlManager Lessons => TutorialControlManager.Instance!;

    static TutorialActionControl Moments => Lessons.ActionControl;

    static Fight Fight => BattleManager.GetInstance()!.Fight;

    /// <summary>Leads the player on from where she left off. Whoever knows the way comes to the main screen.</summary>
    public void StartTutorial()
    {
        m_Progress = TutorialTools.GetTutorialProgress();
        if (TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa)) m_Progress = TutorialProgress.Talk9_Done;
        // Another device may have kept the step.
        else if (m_Progress == TutorialProgress.SetPlayerName && User.StageNetwork.GetStageClear(ThirdBattle)) m_Progress = TutorialProgress.Stage1_3_BackToMain;
        else if (m_Progress == TutorialProgress.SetPlayerName && TutorialTools.HasFinishedFirstTime(TutorialFlag.Stage104)) m_Progress = TutorialProgress.Talk_Sb2;
        StartFrom();
    }

    /// <summary>Begins with the current step, or with the one that leads up to it.</summary>
    public void StartFrom()
    {
        if (m_Progress >= TutorialProgress.Talk9_Done) SystemTools.LoadMainSceneFirstTime(null, true);
        else Go(m_Progress switch
        {
            <= TutorialProgress.Plot1 => m_Progress,
            <= TutorialProgress.Stage1_1_Round2 => TutorialProgress.AddToTeam_Sb1,
            <= TutorialProgress.MainScene => m_Progress,
            <= TutorialProgress.Stage1_2_Wave2 => TutorialProgress.Stage1_2,
            <= TutorialProgress.Spoil_Sb2 => TutorialProgress.Talk_Sb2,
            TutorialProgress.Talk_Sb2Received => m_Progress,
            <= TutorialProgress.Stage1_3_Wave3 => TutorialProgress.Stage1_3,
            _ => TutorialProgress.Stage1_3_BackToMain,
        });
    }

    /// <summary>Begins a step. Where the server refuses something she is told so, comes back to the title, and begins the same step there.</summary>
    void Go(TutorialProgress step)
    {
        m_Progress = step;
        switch (step)
        {
            case TutorialProgress.SetPlayerName: AskForName().Forget(); break;
            case TutorialProgress.Plot1: Tell(FirstPlot, TutorialProgress.AddToTeam_Sb1); break;
            case TutorialProgress.AddToTeam_Sb1: Join(FirstUnit, 0, TutorialProgress.Stage1_1).Forget(); break;
            case TutorialProgress.Stage1_1: BeginFirstBattle().Forget(); break;
            case TutorialProgress.Stage1_1_Round2: TeachUltimate(); break;
            case TutorialProgress.Plot2: Tell(SecondPlot, TutorialProgress.Spoil_Sb1); break;
            case TutorialProgress.Spoil_Sb1: Welcome(FirstUnit, TutorialProgress.MainScene); break;
            // The lessons end here until there are more.
            default: TutorialTools.AddAndSaveFinishedFirstTime(TutorialFlag.Spa, static () => SystemTools.LoadMainSceneFirstTime(null, true)); break;
        }
    }

    void SaveTutorialProgress()
    {
        if (m_InitType == TutorialInitType.Default) TutorialTools.SaveTutorialProgress(m_Progress);
    }

    async Task AskForName()
    {
        SaveTutorialProgress();
        await DownloadLabelsAsync("TalkUIResource", LoadUIType.Full);
        SystemUI.GetInstance()!.OpenInputField_ModifyName(Tools.GetSystemText(SystemText.PlayerName), "", _ => Go(TutorialProgress.Plot1), static () => UserNetwork.Relogin());
    }

    void Tell(int stage, TutorialProgress next)
    {
        SaveTutorialProgress();
        StageTools.PlayStoryPlot(StagePreset.Instance.DictID[stage].plotMainID, stage, () => Go(next)).Forget();
    }

    /// <summary>Puts a unit into the first team.</summary>
    async Task Join(int unit, int slot, TutorialProgress next)
    {
        if (slot == 0) TutorialTools.RemoveAllTeamMebers();
        if (await LoadUI.Cover(() => TutorialTools.TrySetSabrelInFirstTeam(TutorialTools.GetSb(unit)!.ID, slot))) Go(next);
    }

    void Welcome(int unit, TutorialProgress next)
    {
        SaveTutorialProgress();
        SystemUI.GetInstance()!.OpenSpoilUIOnlySabrel([TutorialTools.GetSb(unit)!], false, () => Go(next));
    }

    // ---- the first battle: whom to attack, where to land, and the ultimate

    async Task BeginFirstBattle()
    {
        SaveTutorialProgress();
        var isAllThere = GetDownloadSize("BattleResource") == 0;
        await DownloadLabelsAsync("BattleResource", LoadUIType.Full);
        // What she says in it.
        if (TalkLinePreset.Instance.Length == 0) await LoadUI.Cover(() => TalkLinePreset.Instance.InitializeAsync());
        StageTools.EnterBattle(FirstBattle, isAllThere ? LoadUIType.Full : LoadUIType.Simple);
        Moments.m_onRoundStart = goOn =>
        {
            Fight.Overrides.EnableAlwaysApply(false);
            Fight.Overrides.GMDamageRelated((int)MathF.Round(Fight.Characters.EnemyAliveList[0].GetHp() / 2f), false, false, true);
            Lessons.ShowManager.OpenTutorialImageShow(Battle_Basic1, goOn);
        };
        Moments.m_onSabrelActing = HidePages;
        Moments.m_onSabrelFall = goOn =>
        {
            Lessons.ShowManager.OpenTutorialImageShow(Battle_Basic2, goOn);
            Go(TutorialProgress.Stage1_1_Round2);
        };
        Moments.m_onBattleFinish = isVictory => Leave(isVictory ? TutorialProgress.Plot2 : TutorialProgress.Stage1_1);
    }

    void TeachUltimate()
    {
        Moments.m_onRoundStart = goOn =>
        {
            Fight.Characters.SabrelDictionary.Values.First().SetUnyoungValue(FullMorale, Fight.Rules.OnUnyoungSet);
            Core.GetUI<ActionLineUI>()!.OpenNowActionUI(Fight.nowActionCharacter!);
            Lessons.ShowManager.OpenTutorialImageShow(Battle_Ult1, goOn);
        };
        Moments.m_onSabrelActing = HidePages;
    }

    void Leave(TutorialProgress next)
    {
        HidePages();
        Go(next);
    }

    static void HidePages() => Lessons.ShowManager.HideAll(null);
}
