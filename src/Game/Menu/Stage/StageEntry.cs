using static Kelto.AddressableTools;

namespace Kelto.MainScene;

/// <summary>The ways into a stage: its battle, or its story.</summary>
public static class StageEntry
{
    extension(StageTools)
    {
        /// <summary>Asks the server for the battle of a stage with the team that is chosen, and goes there.</summary>
        public static void EnterBattle(int stageID, LoadUIType i_loadUIType)
            => TutorialControlManager.Instance!.ActionControl.OnFatigue(() => Enter(stageID, i_loadUIType).Forget());

        /// <summary>Tells the story of a stage to its end, scene by scene, and then the server. The task ends when it has begun.</summary>
        /// <param name="told">Runs after the last scene, before the server has heard of it.</param>
        public static async Task PlayStoryPlot(int plotID, int stageID, Action? completed, Action? told = null)
        {
            if (PlotPreset.Instance.Find(plotID)?.plotChild is not { Length: > 0 } scenes) return;
            await Play(0);

            Task Play(int index) => TalkSingletonManager.Instance!.PlayPlot(scenes[index], () =>
            {
                if (index + 1 < scenes.Length)
                {
                    Play(index + 1).Forget();
                    return;
                }
                told?.Invoke();
                LoadUI.Cover(() => User.IllustrationNetwork.SendPlayTalkDone(plotID, stageID, completed)).Forget();
            }, bPlayOriBGM: true);
        }
    }

    static async Task Enter(int stageID, LoadUIType cover)
    {
        var game = GameManager.GetInstance()!;
        StageTools.SaveLastEnteredStageId(stageID);
        if (!await LoadUI.Cover(() => User.StageNetwork.StageBattleStart(stageID, User.TeamNetwork.CurrentTeamIndex)) || game == null) return;
        game.battleData.Begin(StagePreset.Instance.DictID[stageID]);
        ButtonFunctionTools.OpenBattleScene(cover);
    }
}
