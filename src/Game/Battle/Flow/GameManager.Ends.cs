using Kelto.MainScene;
using Kelto.BattleScene;

namespace Kelto;

// Reports the result of a battle to the server, and shows it to the player.
public sealed partial class GameManager
{
    sealed record BattleReport(BattleFinishedRes Reply, Action? Tutorial);

    Task<BattleReport?> resultReport = Task.FromResult<BattleReport?>(null);

    public void InitGameOverCallBack()
    {
        GameOverCallBack = EnterMode switch
        {
            BattleEnterMode.OffLine => EndBattle_OffLine,
            BattleEnterMode.PVP => EndBattle_PVP,
            _ => victory => EndBattle_OnLine(victory).Forget(),
        };
        ExitBattleScene = static victory => ButtonFunctionTools.BackToMain(()
            => TutorialControlManager.Instance!.AccessControl.TryGrantAccess(() =>
            {
                ButtonFunctionTools.ShowMap(0);
                if (victory) FirstMeeting.PlayNext().Forget();
            }));
    }

    /// <summary>
    /// Reports the result of a stage's battle to the server as soon as the battle is decided, because the player may close the game during the victory scene.
    /// Matches and test battles are not reported.
    /// </summary>
    public void ReportResult(bool isVictory)
    {
        if (EnterMode is BattleEnterMode.OffLine or BattleEnterMode.PVP) return;
        var report = resultReport = Report(isVictory);
        UnsavedChanges.Register(BattleManager.GetInstance()!, () => !report.IsCompleted, async () => await report is not null);
    }

    /// <summary>
    /// Shows the result page of a stage, with the rewards. Before that, waits until the server has confirmed the result. Shows nothing if the server has
    /// rejected it.
    /// </summary>
    public async Task EndBattle_OnLine(bool isVictory)
    {
        GameTime.SetTimeScale(1);
        battleData.isReturnExploreUI = isVictory;
        EnterMode = BattleEnterMode.Online;
        if (await LoadUI.Cover(() => resultReport) is not { } result) return;
        if (isVictory) Core.GetUI<EndUI>()?.ShowVictory(result.Reply.DropsList, result.Reply.BattleFatigue, result.Tutorial);
        else Core.GetUI<EndUI>()?.ShowFail(result.Tutorial);
        await SaveAiStrategy();
    }

    /// <summary>Reports the result of the battle to the server.</summary>
    /// <returns>
    /// The response, and the part of the tutorial that runs after the result page, if there is one. Null if the server has rejected the report.
    /// </returns>
    async Task<BattleReport?> Report(bool isVictory)
    {
        var team = Enumerable.Range(0, Team.MAX_MEMBER_COUNT).Select(static slot => Core.GetSystem<CharacterSystem>()?.GetCharacterWithBattleID(slot)).ToArray();
        var health = Array.ConvertAll(team, static unit => unit?.GetHp() ?? 0);
        // Report medium morale for an empty team slot. The next unit in that slot starts with this value.
        var morale = Array.ConvertAll(team, static unit => (byte)(unit?.GetUnyoungValue() ?? Character.HalfUnyong));
        var injuries = Array.ConvertAll(team, static unit => (byte)(unit?.DeadState ?? 0));
        BattleReport? result = null;
        await userNetwork.StageNetwork.BattleFinished(isVictory, health, morale, injuries, (reply, tutorial) => result = new(reply, tutorial));
        return result;
    }

    /// <summary>
    /// Saves which targets the player's units prefer in automatic battle. If the request fails, the setting is sent again with the next change of a team.
    /// </summary>
    public async Task SaveAiStrategy()
    {
        await userNetwork.TeamNetwork.SendModifyTeam(handleError: static _ => true);
        userNetwork.UserNetworkEvent.TeamUpdate.Notify().Forget();
        Settings.Flush();
    }

    /// <summary>Ends a match between players. It is not reported to the server, because the server has decided the result itself.</summary>
    public void EndBattle_PVP(bool isVictory)
    {
        EndBattle_OffLine(isVictory);
        battleData.isReturnExploreUI = false;
        userNetwork.WebSocketManager.Close();
    }

    /// <summary>Ends a test battle. The result is not reported to the server.</summary>
    void EndBattle_OffLine(bool isVictory)
    {
        EnterMode = BattleEnterMode.Online;
        if (isVictory) Core.GetUI<EndUI>()!.ShowVictory([], 0, null);
        else Core.GetUI<EndUI>()!.ShowFail(null);
    }
}
