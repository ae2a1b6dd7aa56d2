using static Kelto.AddressableTools;

namespace Kelto.MainScene;

/// <summary>Starts the battle or the story of a stage.</summary>
public static class StageEntry
{
    extension(StageTools)
    {
        /// <summary>Requests the stage's battle from the server for the selected team, then opens the battle scene.</summary>
        public static void EnterBattle(int stageID, LoadUIType i_loadUIType)
            => TutorialControlManager.Instance!.ActionControl.OnFatigue(() => Enter(stageID, i_loadUIType).Forget());

        /// <summary>Plays all scenes of a stage's story, then reports it to the server. The task ends when the first scene has started.</summary>
        /// <param name="told">Runs after the last scene, before the report is sent.</param>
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
        if (!await LoadUI.Cover(() => User.StageNetwork.StageBattleStart(stageID, User.TeamNetwork.CurrentTeamIndex)) || !game.Exists()) return;
        game.battleData.Begin(StagePreset.Instance.DictID[stageID]);
        ButtonFunctionTools.OpenBattleScene(cover);
    }
}
