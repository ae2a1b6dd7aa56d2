/*
 * Maps dialog names to scripts that call InScene and differ only in the last path.
 */
namespace Launcher;

sealed class DialogScripts : UiScripts
{
    /// <summary>
    /// Each read builds a new dictionary, so entries added to a returned one are lost.
    /// </summary>
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["notice"] = visitor => InScene(visitor, "Gallery", "Tabs/系統", "System/Dialogs/Notice"),
        ["question"] = visitor => InScene(visitor, "Gallery", "Tabs/系統", "System/Dialogs/Question"),
        ["choice"] = visitor => InScene(visitor, "Gallery", "Tabs/系統", "System/Dialogs/Choice"),
        ["mini-dialog"] = visitor => InScene(visitor, "Gallery", "Tabs/系統", "System/Dialogs/Mini"),
        ["input-dialog"] = visitor => InScene(visitor, "Gallery", "Tabs/系統", "System/Dialogs/Input"),
    };
}
