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

        /// <summary>Goes on once the server has taken over what was changed on the team screen; at once where that is not open.</summary>
        public static void TrySaveTeam(Action i_done)
        {
            if (GameManager.GetInstance()!.m_nowScene != "MainScene" || !Menus.IsNowShowUI(Menus.teamUIControl))
            {
                i_done();
                return;
            }
            Save().Forget();

            async Task Save()
            {
                var teams = UserNetwork.GetInstance()!.TeamNetwork;
                teams.AddModifiedTeams();
                if (await LoadUI.Cover(() => teams.SendModifyTeam())) i_done();
            }
        }
    }
}
