using Kelto;
using Kelto.BattleScene;

namespace Launcher;

sealed class BattleWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["battle"] = visitor => ToBattle<TalkState>(visitor),
        ["battle-target"] = visitor => ToBattle<ClickEnemyBattleState>(visitor),
        ["battle-end"] = async visitor =>
        {
            await ToBattle<ClickEnemyBattleState>(visitor);
            BattleManager.GetInstance()!.ToggleAutoBattle();
            await MainThread.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        },
    };

    /// <summary>Goes into a stage's battle and waits until it has come to a state.</summary>
    static async Task ToBattle<T>(Visitor visitor, int stage = 102) where T : IBattleState
    {
        await InGame(visitor);
        var (game, user) = (GameManager.GetInstance()!, UserNetwork.GetInstance()!);
        await user.IllustrationNetwork.SendPlayTalkDone(101, 101);
        await user.StageNetwork.StageBattleStart(stage, user.TeamNetwork.CurrentTeamIndex);
        game.battleData.Seed = 7;
        game.battleData.Begin(StagePreset.Instance.DictID[stage]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await MainThread.Until(static () => BattleManager.GetInstance()?.currentState is T);
        await MainThread.Delay(1);
    }
}
