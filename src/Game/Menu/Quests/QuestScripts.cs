/*
 * Maps script names to visits of the quest screen. Most of them go through Enter, which enters the
 * game, makes progress for the test player, opens the screen and then taps the given paths. The
 * script for new players goes through InGame alone and makes no progress. Both ways use
 * WaitForQuests, so that the quest list is loaded before a script continues or ends.
 */
using Kelto;
using Kelto.MainScene;
using Kelto.Networking;

namespace Launcher;

sealed class QuestScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["quests"] = visitor => Enter(visitor),
        ["quests-gift"] = visitor => Enter(visitor, "Tower/Second/Open"),
        ["quests-weekly"] = visitor => Enter(visitor, "Tabs/每週"),
        ["quests-achievements"] = visitor => Enter(visitor, "Tabs/成就"),
        ["quests-novice"] = async visitor =>
        {
            await InGame(visitor, "Season/Novice");
            await WaitForQuests(visitor);
        },
    };

    static async Task Enter(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor);
        // Progress is made before the quest screen opens, so its first list already contains it.
        await MakeProgress(User);
        await visitor.Tap("Buttons/Quests");
        await WaitForQuests(visitor);
        await visitor.Tap(tapped);
    }

    static async Task WaitForQuests(Visitor visitor)
    {
        // Opening is also complete before the screen is first shown, so the loading screen is
        // checked as well.
        await MainThread.Until(static () => QuestUIControl.GetInstance() is { questUI.Opening.IsCompleted: true } && !LoadUI.HidesScreen);
        await visitor.WaitUntilLoaded();
    }

    /// <summary>Gives the test player progress in the quests, for screenshots: plays battles, improves a unit, and claims some of the rewards.</summary>
    static async Task MakeProgress(UserNetwork user)
    {
        var unit = user.TeamNetwork.teamList[0].Member0;
        await user.IllustrationNetwork.SendPlayTalkDone(101, 101);
        for (var battle = 0; battle < 3; battle++)
        {
            // Each of the three rounds starts a battle and then finishes it.
            await user.StageNetwork.StageBattleStart(102, 0);
            await user.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]);
        }
        await user.StageNetwork.StartQuickBattle(102, 0, 1);
        await user.SpaNetwork.SpaSlotSet(new(user.SpaNetwork.SpaRoomList) { [1] = unit });
        await user.SabrelNetwork.StrengthenSBAttr(new SabrelStrengthenRequest { SBID = unit, UseItems = { [8008] = 1 } });
        // The claims come last, because the steps above supply the progress that they need.
        await user.QuestNetwork.ReceiveQuest([101, 102, 103, 104]);
        await user.QuestNetwork.ReceiveQuestActivity(1);
    }
}
