using Kelto;

namespace Launcher;

sealed class ShortcutScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["shortcut"] = async visitor =>
        {
            await InGame(visitor);
            // The main screen hides the button that opens the shortcut menu. Show it here.
            ShortcutSceneManager.GetInstance()!.SetToggleButtonActive(true);
            await visitor.Tap("Ways/Toggle");
        },
        ["system-menu"] = visitor => InGame(visitor, "SystemMenu"),
    };
}
