/*
 * Maps each script name to steps that bring the arena editor into a fixed state: open it, load one
 * arena, select an object by its title and, for two scripts, go on to the battle camera.
 */
using Engine;
using Kelto.Editors;

namespace Launcher;

sealed class ArenaEditorScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-arena"] = visitor => Open(visitor, "倒扣的船"),
        ["tool-arena-event"] = visitor => Open(visitor, "淺水"),
        ["tool-arena-ground"] = visitor => Open(visitor, "ferry-ground"),
        ["tool-arena-camera"] = async visitor =>
        {
            await Open(visitor, "1 號位");
            await visitor.Tap("Battle/Camera");
        },
        ["tool-arena-movement"] = async visitor =>
        {
            await Open(visitor, "1 號位");
            await visitor.Tap("Battle/Camera");
            Scenes.Find<ArenaEditor>()!.cameraRoot.Child("DataType/Dropdown")!.Get<Dropdown>()!.Value = 1;
            await visitor.WaitUntilLoaded();
        },
    };

    static async Task Open(Visitor visitor, string thing)
    {
        await visitor.Open("ArenaEditor");
        var tool = Scenes.Find<ArenaEditor>()!;
        // The editor loads the first arena in its list by itself. Waiting for it keeps that load
        // from starting after the one below.
        await MainThread.Until(() => tool.Arena is not null);
        await tool.Open("arena_ferry");
        // Both sides have a "1 號位"; First takes the one in Heroines, which is listed before Foes.
        // It throws if no title matches.
        tool.Choose(tool.Arena!.Things.First(one => one.Title == thing));
        await visitor.WaitUntilLoaded();
    }
}
