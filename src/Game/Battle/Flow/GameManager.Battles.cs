using Kelto.MainScene;
using Kelto.BattleScene;

namespace Kelto;

// What crosses the border between the menus and a battle.
public sealed partial class GameManager
{
    /// <summary>The battle that is fought, and what comes after it.</summary>
    public BattleData battleData { get; } = new();

    public PVPBattleData pvpBattleData { get; } = new();

    public BattleEnterMode EnterMode { get; set; }

    /// <summary>The player's units fight by themselves.</summary>
    public bool AutoBattle { get; set; }

    /// <summary>Who fights in a battle that is only tried out, and how far they have come.</summary>
    public int[]? OffLineSBPresetIDs { get; set; }

    /// <inheritdoc cref="OffLineSBPresetIDs"/>
    public int OffLineSBLevel { get; set; } = 1;

    /// <summary>Runs when a side has lost, with whether the player has won.</summary>
    public Action<bool>? GameOverCallBack { get; set; }

    /// <summary>Runs when the player leaves the battle.</summary>
    public Action<bool>? ExitBattleScene { get; set; }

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
                StageChooseUI.SetStageShow(0);
                if (victory) FirstMeeting.TellNext().Forget();
            }));
    }

    /// <summary>Reports how a stage's battle has ended, and shows what it has brought.</summary>
    public async Task EndBattle_OnLine(bool isVictory)
    {
        GameTime.SetTimeScale(1);
        battleData.isReturnExploreUI = isVictory;
        EnterMode = BattleEnterMode.Online;
        var team = Enumerable.Range(0, Team.MAX_MEMBER_COUNT).Select(static slot => Core.GetSystem<CharacterSystem>()?.GetCharacterWithBattleID(slot)).ToArray();
        var health = Array.ConvertAll(team, static unit => unit?.GetHp() ?? 0);
        // Whoever takes an empty place next is neither glad nor sad.
        var hearts = Array.ConvertAll(team, static unit => (byte)(unit?.GetUnyoungValue() ?? Character.HalfUnyong));
        var injuries = Array.ConvertAll(team, static unit => (byte)(unit?.DeadState ?? 0));
        await LoadUI.Cover(() => userNetwork.StageNetwork.BattleFinished(isVictory, health, hearts, injuries, (reply, lesson) =>
        {
            if (isVictory) Core.GetUI<EndUI>()?.ShowVictory(reply.DropsList, reply.BattleFatigue, lesson);
            else Core.GetUI<EndUI>()?.ShowFail(lesson);
        }));
        await SaveAiStrategy();
    }

    /// <summary>Keeps how the player wants her units to fight by themselves. Where the server cannot be told now, it is with the next change of a team.</summary>
    public async Task SaveAiStrategy()
    {
        await userNetwork.TeamNetwork.SendModifyTeam(refused: static _ => true);
        userNetwork.UserNetworkEvent.TeamUpdate.Notify().Forget();
        Settings.Flush();
    }

    /// <summary>The server knows already how a match has ended.</summary>
    public void EndBattle_PVP(bool isVictory)
    {
        EndBattle_OffLine(isVictory);
        battleData.isReturnExploreUI = false;
        userNetwork.WebSocketManager.Close();
    }

    /// <summary>Nobody hears of a battle that was only tried out.</summary>
    void EndBattle_OffLine(bool isVictory)
    {
        EnterMode = BattleEnterMode.Online;
        if (isVictory) Core.GetUI<EndUI>()!.ShowVictory([], 0, null);
        else Core.GetUI<EndUI>()!.ShowFail(null);
    }
}
