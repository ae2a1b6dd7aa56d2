/*
 * Registers two UI scripts by name, each handing its visitor to InScene with a Gallery path.
 */
namespace Launcher;

sealed class LoadScripts : UiScripts
{
    /// <summary>
    /// Each read builds a new dictionary.
    /// </summary>
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["waiting"] = visitor => InScene(visitor, "Gallery", "Tabs/系統", "System/Covers/Wait"),
        ["loading"] = visitor => InScene(visitor, "Gallery", "Tabs/系統", "System/Covers/Load"),
    };
}
