/*
 * Defines named UI scripts that bring the game to the team and cheer-up screens by tapping through
 * the menus. Some first change units or equip accessories, so that the screen opens with that data
 * already in place.
 */
using Kelto;

namespace Launcher;

sealed class TeamScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["team"] = async visitor =>
        {
            await InGame(visitor);
            // Show all special states in the screenshot: one unit with maximum favorability, one dying and one injured.
            var units = User.SabrelNetwork.SabrelDict.Values.ToList();
            // The script needs at least three units: index 0 gets maximum favorability, and
            // Slice(1, 2) takes indexes 1 and 2 for the tired ones.
            units[0].Favorability = 100;
            foreach (var unit in units.Slice(1, 2)) (unit.Fatigue, unit.FatigueChangeTime, unit.InjuryRest) = (300, GameTimeController.Now, 10);
            (units[1].DeadState, units[2].DeadState) = (DeadState.Dying, DeadState.Injury);
            await visitor.Tap("Buttons/Teams");
        },
        ["team-formation"] = visitor => InGame(visitor, "Buttons/Teams", "Modes/Formation"),
        ["team-equip"] = async visitor =>
        {
            await InGame(visitor);
            // Zip stops at the shorter collection, so units beyond the number of accessories stay
            // without one.
            foreach (var (unit, accessory) in User.SabrelNetwork.SabrelDict.Values.Zip(User.AccessoryNetwork.AccessoryDict.Values))
                await User.AccessoryNetwork.AccessoryEquip(unit.ID, accessory.ID, 0);
            await visitor.Tap("Buttons/Teams", "Member(Clone)/Remove", "Modes/Equip");
        },
        ["cheer"] = visitor => InScene(visitor, "CheerUp", "First/Tray"),
        ["team-ability"] = visitor => InGame(visitor, "Buttons/Teams", "Modes/Ability"),
    };
}
