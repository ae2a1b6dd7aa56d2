/*
 * Follows daily and weekly quests from progress through claiming to the reset on the next day. The
 * server runs on a clock that the test sets, so the reset can be triggered at a chosen moment.
 * Progress is made by direct network calls before the screen opens, and the rest is done by taps
 * and checked through Listed.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class QuestScreenTests
{
    /// <summary>Title and progress of each quest in the open tab, in display order.</summary>
    static List<string> Listed
        => [.. Scenes.FindAll<QuestFieldUI>().OrderBy(quest => quest.Transform.SiblingIndex).Select(quest => $"{quest.titleText.Value} {quest.countText.Value}")];

    [Fact]
    public void ClaimedQuestsAddActivityPointsUntilNextDay()
    {
        // The clock starts late on a Sunday, so the jump to Monday, 4:00 resets the weekly quests
        // as well as the daily ones.
        var clock = new ServerClock(new DateTime(2030, 5, 12, 23, 0, 0));
        GameClient.Play(async game =>
        {
            await MainScreen.Enter(game);
            await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
            await User.StageNetwork.StageBattleStart(102, 0);
            await User.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]);
            Assert.NotNull(await User.StageNetwork.StartQuickBattle(102, 0, 1));

            await game.Tap("Buttons/Quests");
            await game.Until(() => Listed is ["早安 1/1", "出門走走 3/3", "別硬撐 0/1", ..]);
            await game.Tap("Paper/ReceiveAll");
            await CloseReward(game);
            await game.Until(() => game.Text("Sign/Points") == "30");
            // Claimed quests move to the end of the list, so the unfinished one is now first.
            Assert.Equal(["別硬撐 0/1", "出門走走 3/3"], [Listed[0], Listed[^1]]);
            Assert.Null(Scenes.FindObject("每日/Dot"));

            await game.Tap("First/Open");
            await game.Tap("Gift/Box/Receive");
            await CloseReward(game);
            await game.Until(() => Scenes.FindObject("First/Taken") is not null);

            await game.Tap("Tabs/每週");
            await game.Until(() => Listed.Contains("走遠一點 3/20"));
            clock.Now = new DateTime(2030, 5, 13, 4, 0, 0);
            // The client must fetch the time again to notice that the clock has moved.
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Until(() => Listed.Contains("走遠一點 0/20"));
            await game.Tap("Tabs/每日");
            await game.Until(() => game.Text("Sign/Points") == "0" && Listed is ["早安 0/1", "出門走走 0/3", ..]);
            // With the points back at 0, the gift that was taken before is closed again.
            Assert.NotNull(Scenes.FindObject("First/Closed"));
        }, clock: clock);
    }

    static async Task CloseReward(GameClient game)
    {
        await game.Until(() => Scenes.Find<SpoilUI>() is { activeInHierarchy: true });
        await MainScreen.Leave(game, "Rewards/Screen");
    }
}
