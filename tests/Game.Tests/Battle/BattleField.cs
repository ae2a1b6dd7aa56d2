using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>The way of a new player into a battle, and what she taps there.</summary>
static class BattleField
{
    public static BattleManager Manager => BattleManager.GetInstance()!;

    /// <summary>The first battle of the game, as its stage's page begins it.</summary>
    public static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        var user = UserNetwork.GetInstance()!;
        await user.IllustrationNetwork.SendPlayTalkDone(101, 101);
        await user.StageNetwork.StageBattleStart(102, user.TeamNetwork.CurrentTeamIndex);
        await Open(game, 102);
    }

    /// <summary>Any battle, with any team, of which nobody hears.</summary>
    public static async Task Try(GameClient game, int stage, int level, params int[] team)
    {
        await MainScreen.Enter(game);
        var root = GameManager.GetInstance()!;
        (root.EnterMode, root.OffLineSBPresetIDs, root.OffLineSBLevel) = (BattleEnterMode.OffLine, team, level);
        await Open(game, stage);
    }

    static async Task Open(GameClient game, int stage)
    {
        var data = GameManager.GetInstance()!.battleData;
        data.Seed = 7;
        data.Begin(StagePreset.Instance.DictID[stage]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        await game.Until(static () => !LoadUI.HidesScreen);
    }

    public static void Tap(Character unit)
    {
        var pixel = Core.GetSystem<BattleCameraSystem>()!.MainCamera.WorldToScreen(unit.Position + unit.ColliderCenter);
        InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
    }
}
