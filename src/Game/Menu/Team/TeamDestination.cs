/*
 * Opens the team screen after a return to the main scene, and runs a follow-up action once unsaved
 * team changes, if there are any, have been sent successfully.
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
        if (User.TeamNetwork.HasChanges) Save().Forget();
        else i_done();

        async Task Save()
        {
            if (await LoadUI.Cover(() => User.TeamNetwork.SendModifyTeam())) i_done();
        }
    }
}
