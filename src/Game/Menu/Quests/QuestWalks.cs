/*
 * Maps walk names to the steps that bring a visitor to the quest screen, through the Quests button
 * or, for novices, a button of its own. Arrive waits for the screen before any tab is tapped.
 */
using Kelto;
using Kelto.MainScene;

namespace Launcher;

sealed class QuestWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["quests"] = visitor => Enter(visitor),
        ["quests-gift"] = visitor => Enter(visitor, "Tower/Second/Closed"),
        ["quests-weekly"] = visitor => Enter(visitor, "Tabs/每週"),
        ["quests-achievements"] = visitor => Enter(visitor, "Tabs/成就"),
        ["quests-novice"] = async visitor =>
        {
            await InGame(visitor, "Season/Novice");
            await Arrive(visitor);
        },
    };

    static async Task Enter(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor, "Buttons/Quests");
        await Arrive(visitor);
        foreach (var path in tapped) await visitor.Tap(path);
    }

    static async Task Arrive(Visitor visitor)
    {
        // While no instance exists the pattern is false, so the wait goes on instead of failing.
        await MainThread.Until(static () => QuestUIControl.GetInstance() is { questUI.Opening.IsCompleted: true } && !LoadUI.HidesScreen);
        await visitor.Settle();
    }
}
