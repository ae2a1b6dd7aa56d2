/*
 * Maps names to scripts that bring the game to a certain view of the collection, by setting the
 * player's data and tapping along paths of UI objects. Most scripts go through Open, which fills
 * the collection with fixed entries first. The data must be in place before the tap on the
 * collection button, because the pages read it when they open.
 */
using Kelto;
using Kelto.Networking;

namespace Launcher;

sealed class CollectionScripts : UiScripts
{
    const string Way = "Buttons/Season/Collection", Bookmarks = "Page/Bookmarks/";

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["collection"] = visitor => Open(visitor, "Companions/Kinds/Heavy"),
        ["collection-new"] = static visitor => InGame(visitor, Way),
        ["collection-whole"] = static async visitor =>
        {
            await InGame(visitor);
            // Replaces the list with the ID of every companion in the data table, so that no card
            // remains a silhouette.
            User.IllustrationNetwork.Illustration.SabrelGetList = [.. SabrelPreset.Instance.DictID.Keys];
            await visitor.Tap(Way);
        },
        ["collection-foes"] = visitor => Open(visitor, Bookmarks + "Foes", "Foes/Kinds/Mythology", "Foes/Order/Rule"),
        ["collection-plots"] = visitor => Open(visitor, Bookmarks + "Stories", "百面山/Book"),
        ["collection-themes"] = visitor => Open(visitor, Bookmarks + "Furniture"),
        ["collection-furniture"] = visitor => Open(visitor, Bookmarks + "Furniture", "望燈驛/Card/Tap", "酒櫃/Tap"),
    };

    /// <summary>Opens the collection for a screenshot. The test player has already collected many entries.</summary>
    static async Task Open(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor);
        var user = User.IllustrationNetwork;
        var book = user.Illustration;
        book.SabrelGetList = [1, 2, 3, 4, 6, 7, 8, 9, 10, 11];
        book.EnemyMet = [1, 2, 3, 4, 5, 7, 8, 9, 11];
        book.FurnitureGetList = [1, 2, 3, 4, 21, 22, 23, 25, 26, 27, 29, 30, 6, 31, 33, 36, 40, 41, 43, 46];
        foreach (var story in PlotPreset.Instance.Datas.Take(10))
            user.PlotDict[story.ID] = new Plot { PresetID = story.ID, IsUnlock = true, IsFinished = story.ID < 128 };
        await visitor.Tap(Way);
        // Taps follow in the given order: "collection-foes" opens the tab, then picks a kind, then
        // a sort rule.
        await visitor.Tap(tapped);
    }
}
