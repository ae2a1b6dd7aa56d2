using Kelto.MainScene;

namespace Kelto;

public static class TeamPlace
{
    static MainManager Menus => MainManager.GetInstance()!;

    extension(ButtonFunctionTools)
    {
        public static void OpenTeamUI(Action? i_done = null)
        {
            if (ButtonFunctionTools.IsOpen("TeamUIScene")) ButtonFunctionTools.BackToMain(() =>
            {
                Menus.OpenUI(Menus.teamUIControl, null);
                i_done?.Invoke();
            });
        }

        /// <summary>Goes on once the server has taken over what was changed in the teams; at once where nothing was.</summary>
        public static void TrySaveTeam(Action i_done)
        {
            var teams = User.TeamNetwork;
            teams.AddModifiedTeams();
            if (teams.ModifiedTeamList.Count == 0) i_done();
            else Save().Forget();

            async Task Save()
            {
                if (await LoadUI.Cover(() => teams.SendModifyTeam())) i_done();
            }
        }
    }
}
