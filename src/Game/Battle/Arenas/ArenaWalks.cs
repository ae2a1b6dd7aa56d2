using Kelto.Editors;

namespace Launcher;

sealed class ArenaWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["arena"] = visitor => visitor.Open("Arena"),
        ["arena-creek"] = visitor => ToArena(visitor, "arena_creek"),
        ["arena-ferry"] = visitor => ToArena(visitor, "arena_ferry"),
        ["arena-stage"] = visitor => ToArena(visitor, "arena_stage"),
        ["arena-peak"] = visitor => ToArena(visitor, "arena_peak"),
        ["arena-kiln"] = visitor => ToArena(visitor, "arena_kiln"),
        ["arena-summit"] = visitor => ToArena(visitor, "arena_summit"),
    };

    static async Task ToArena(Visitor visitor, string key)
    {
        await visitor.Open("Arenas");
        await Scenes.Find<Arenas>()!.Show(key);
        await visitor.Settle();
    }
}
