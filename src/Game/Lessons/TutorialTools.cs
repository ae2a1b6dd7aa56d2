using Kelto.Networking;

namespace Kelto;

/// <summary>Progress in the tutorial. The current step is saved on this device; the finished topics are saved on the server.</summary>
public static partial class TutorialTools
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

    /// <summary>
    /// Saves on the server that the player has finished a topic. Does nothing if the topic was already finished.
    /// Without <paramref name="i_onSuccess"/>, a rejection is ignored, and the topic is explained again on another day.
    /// </summary>
    public static void AddAndSaveFinishedFirstTime(TutorialFlag i_flag, Action? i_onSuccess = null)
    {
        if (TutorialControlManager.Instance?.JustStartedControl.m_InitType == TutorialInitType.StartFrom || HasFinishedFirstTime(i_flag)) return;
        User.Player.TutorialStatus |= (int)i_flag;
        User.TutorialNetwork.SaveTutorial((int)i_flag, i_onSuccess, handleError: _ => i_onSuccess is null).Forget();
    }

    /// <summary>Returns the player's unit with this preset ID; null if the player does not own it.</summary>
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

    /// <summary>Removes a unit from its team, unless that is the first team.</summary>
    public static void RemoveFromOriginalTeam(long i_sbID)
    {
        var index = Array.FindIndex(User.TeamNetwork.teamList, team => team.GetMembers().Contains(i_sbID));
        if (index < 1) return;
        var team = User.TeamNetwork.teamList[index];
        team[Array.IndexOf(team.GetMembers(), i_sbID)] = 0;
    }

    /// <summary>For developers: shows the introduction of every screen again.</summary>
    public static void PlayFirstTimes() => TutorialControlManager.Instance!.ActionControl.m_firstTimeShowInitType = TutorialFirstTimeShowInitType.All;

    /// <summary>For developers: replays the tutorial from its first step. Nothing is saved.</summary>
    public static void PlayTutorial() => Replay(TutorialProgress.SetPlayerName);

    /// <summary>For developers: skips the tutorial.</summary>
    public static void SkipTutorial() => Replay(TutorialProgress.Talk9_Done);

    /// <summary>For developers: unlocks all functions until the next login.</summary>
    public static void GrantAllAccess() => TutorialControlManager.Instance!.AccessControl.GrantAllAccess();

    /// <summary>For developers: starts the tutorial at a step. Nothing is saved. <c>Lessons/Course</c> implements this method.</summary>
    public static partial void Replay(TutorialProgress step);

    /// <summary>Puts a unit into the first team. The result is false if the server rejects the change.</summary>
    public static Task<bool> TrySetSabrelInFirstTeam(long i_sbID, int i_slot, Action? i_done = null)
    {
        var teams = User.TeamNetwork;
        RemoveFromOriginalTeam(i_sbID);
        teams.CurrentTeamIndex = 0;
        // The server rejects a team that contains the same companion twice. If the team already has this one, the two slots swap their units.
        var (team, units) = (teams.CurrentTeam, User.SabrelNetwork.SabrelDict);
        var currentSlot = Array.FindIndex(team.GetMembers(), id => units.GetValueOrDefault(id)?.PresetID == units[i_sbID].PresetID);
        if (currentSlot >= 0) team[currentSlot] = team[i_slot];
        team[i_slot] = i_sbID;
        teams.AddModifiedTeams();
        return teams.SendModifyTeam(i_done);
    }
}
