
/*
 * Lists ways through the unit pages for RoomWalks, each a name and the taps that lead there from
 * the armory. None goes on to a Confirm or Yes button, so the ways end at a page or a choice and
 * carry out no growth.
 */
namespace Launcher;

sealed class UnitWalks : RoomWalks
{
    /// <summary>
    /// First tap of each way below, so renaming an object on this path breaks them all.
    /// </summary>
    const string Card = "Units/GridManager/Viewport/Content/CharacterSlot(Clone)";

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["unit"] = visitor => InGame(visitor, "Armory", Card),
        ["unit-turning"] = visitor => InGame(visitor, "Armory", Card, "UnitPage/Page/Turn"),
        ["unit-level"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/強化", "Item1/More", "Item1/More", "Item1/More"),
        ["unit-skills"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/技能"),
        ["unit-reform"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/改造"),
        ["unit-reform-choice"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/改造", "Step1/Tally"),
        ["unit-fusion"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/融魂"),
        ["unit-fusion-stones"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/融魂", "Slot0/Tap"),
        ["unit-bio"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/經歷"),
        ["skins"] = visitor => InGame(visitor, "Armory", Card, "UnitPage/Page/Wardrobe"),
    };
}
