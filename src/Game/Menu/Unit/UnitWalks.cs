
namespace Launcher;

sealed class UnitWalks : RoomWalks
{
    const string Card = "Units/GridManager/Viewport/Content/CharacterSlot(Clone)";

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["unit"] = visitor => InGame(visitor, "Armory", Card),
        ["unit-turning"] = visitor => InGame(visitor, "Armory", Card, "UnitPage/Page/Turn"),
        ["unit-bio"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/經歷"),
        ["skins"] = visitor => InGame(visitor, "Armory", Card, "UnitPage/Page/Wardrobe"),
    };
}
