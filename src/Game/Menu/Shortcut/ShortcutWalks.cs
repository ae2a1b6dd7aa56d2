using Kelto;

namespace Launcher;

sealed class ShortcutWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["shortcut"] = async visitor =>
        {
            await InGame(visitor);
            // The main screen has its own ways, so it does not offer this menu.
            ShortcutSceneManager.GetInstance()!.SetToggleButtonActive(true);
            await visitor.Tap("Ways/Toggle");
        },
        ["system-menu"] = visitor => InGame(visitor, "SystemMenu"),
    };
}
