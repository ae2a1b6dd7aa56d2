/*
 * Opens the team screen after a return to the main scene, and holds back a follow-up action until
 * modified teams have been sent.
 */
using Kelto.MainScene;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenTeamUI(Action? i_done)
    {
        if (IsOpen("TeamUIScene")) BackToMain(() =>
        {
            Menus.OpenUI(Menus.teamUIControl, null);
            i_done?.Invoke();
        });
    }

    public static partial void TrySaveTeam(Action i_done)
    {
        var teams = User.TeamNetwork;
        // Must run before the count is read, since it adds the changed teams to the list.
        teams.AddModifiedTeams();
        if (teams.ModifiedTeamList.Count == 0) i_done();
        else Save().Forget();

        async Task Save()
        {
            if (await LoadUI.Cover(() => teams.SendModifyTeam())) i_done();
        }
    }
}
