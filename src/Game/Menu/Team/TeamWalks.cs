/*
 * Maps route names to functions that pass a visitor to InGame or InScene with the object paths of
 * that route; only "cheer" goes through InScene.
 */
namespace Launcher;

sealed class TeamWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["team"] = visitor => InGame(visitor, "Buttons/Teams"),
        ["team-formation"] = visitor => InGame(visitor, "Buttons/Teams", "Modes/Formation"),
        ["team-equip"] = visitor => InGame(visitor, "Buttons/Teams", "Member(Clone)/Remove", "Modes/Equip"),
        ["cheer"] = visitor => InScene(visitor, "CheerUp", "First/Tray"),
        ["team-ability"] = visitor => InGame(visitor, "Buttons/Teams", "Modes/Ability"),
    };
}
