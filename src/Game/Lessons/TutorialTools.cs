using Kelto.Networking;

namespace Kelto;

/// <summary>What the player has learned: the step of the first lessons on this device, the rest with her account.</summary>
public static class TutorialTools
{
    public static string GetTutorialProgressKey() => $"{User.AccountNetwork.GetAccountID()}_TutorialProgress";

    public static TutorialProgress GetTutorialProgress() => (TutorialProgress)Settings.GetInt(GetTutorialProgressKey());

    public static void SaveTutorialProgress(TutorialProgress i_progress)
    {
        Settings.Set(GetTutorialProgressKey(), (int)i_progress);
        Settings.Flush();
    }

    public static void DeleteKey()
    {
        Settings.Delete(GetTutorialProgressKey());
        Settings.Flush();
    }

    public static TutorialFlag GetTutorialStatusFlag() => (TutorialFlag)User.Player.TutorialStatus;

    public static bool HasFinishedFirstTime(TutorialFlag i_flag) => (GetTutorialStatusFlag() & i_flag) != 0;

    /// <summary>Tells the server that the player has learned something, once. Where nothing follows from it, a failure only means that she is told again another day.</summary>
    public static void AddAndSaveFinishedFirstTime(TutorialFlag i_flag, Action? i_onSuccess = null)
    {
        if (TutorialControlManager.Instance?.JustStartedControl.m_InitType == TutorialInitType.StartFrom || HasFinishedFirstTime(i_flag)) return;
        User.Player.TutorialStatus |= (int)i_flag;
        User.TutorialNetwork.SaveTutorial((int)i_flag, i_onSuccess, refused: _ => i_onSuccess is null).Forget();
    }

    /// <summary>Her unit of a row, if she has one.</summary>
    public static Sabrel? GetSb(int i_presetID) => User.SabrelNetwork.SabrelDict.Values.FirstOrDefault(unit => unit.PresetID == i_presetID);

    public static void RemoveAllTeamMebers()
    {
        var teams = User.TeamNetwork;
        for (var index = 0; index < teams.teamList.Length; index++)
        {
            for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++) teams.teamList[index][slot] = 0;
            teams.AddModifiedTeam(index);
        }
    }

    /// <summary>The first team keeps whom it has.</summary>
    public static void RemoveFromOriginalTeam(long i_sbID)
    {
        var index = Array.FindIndex(User.TeamNetwork.teamList, team => team.GetMembers().Contains(i_sbID));
        if (index < 1) return;
        var team = User.TeamNetwork.teamList[index];
        team[Array.IndexOf(team.GetMembers(), i_sbID)] = 0;
    }

    /// <summary>For developers: explains every visit as if it were the first.</summary>
    public static void PlayFirstTimes() => TutorialControlManager.Instance!.ActionControl.m_firstTimeShowInitType = TutorialFirstTimeShowInitType.All;

    /// <summary>For developers: the first steps once more, of which nothing is kept.</summary>
    public static void PlayTutorial() => Replay(TutorialProgress.SetPlayerName);

    /// <summary>For developers: as if the first steps were over.</summary>
    public static void SkipTutorial() => Replay(TutorialProgress.Talk9_Done);

    /// <summary>For developers: opens everything until the next login.</summary>
    public static void GrantAllAccess() => TutorialControlManager.Instance!.AccessControl.GrantAllAccess();

    /// <summary>Says whether the server has taken it.</summary>
    public static Task<bool> TrySetSabrelInFirstTeam(long i_sbID, int i_slot, Action? i_done = null)
    {
        var teams = User.TeamNetwork;
        RemoveFromOriginalTeam(i_sbID);
        teams.CurrentTeamIndex = 0;
        // The server takes nobody twice, so she changes places where she, or one like her, is in it already.
        var (team, units) = (teams.CurrentTeam, User.SabrelNetwork.SabrelDict);
        var before = Array.FindIndex(team.GetMembers(), id => units.GetValueOrDefault(id)?.PresetID == units[i_sbID].PresetID);
        if (before >= 0) team[before] = team[i_slot];
        team[i_slot] = i_sbID;
        teams.AddModifiedTeam(0);
        return teams.SendModifyTeam(i_done);
    }

    public static void Replay(TutorialProgress step)
    {
        var lessons = TutorialControlManager.Instance!;
        // The step that she was at is over, with what it has asked.
        lessons.ActionControl.Forget();
        lessons.ShowManager.HideAll(null);
        Dialogs.inputFieldUI.Close();
        TalkSingletonManager.Instance?.DropPlot();
        var steps = lessons.JustStartedControl;
        (steps.m_InitType, steps.m_Progress) = (TutorialInitType.StartFrom, step);
        steps.StartFrom();
    }
}
