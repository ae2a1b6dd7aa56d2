using System.Numerics;
using Kelto.Editors;

namespace Launcher;

sealed class ArenaScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["arena"] = visitor => visitor.Open("Arena"),
        ["arena-creek"] = visitor => OpenArena(visitor, "arena_creek"),
        ["arena-creek-dusk"] = visitor => OpenArena(visitor, "arena_creek_dusk"),
        ["arena-creek-night"] = visitor => OpenArena(visitor, "arena_creek_night"),
        ["arena-ferry"] = visitor => OpenArena(visitor, "arena_ferry"),
        ["arena-ferry-night"] = visitor => OpenArena(visitor, "arena_ferry_night"),
        ["arena-pond"] = visitor => OpenArena(visitor, "arena_pond"),
        ["arena-stage"] = visitor => OpenArena(visitor, "arena_stage"),
        ["arena-canal"] = visitor => OpenArena(visitor, "arena_canal"),
        ["arena-canal-night"] = visitor => OpenArena(visitor, "arena_canal_night"),
        ["arena-peak"] = visitor => OpenArena(visitor, "arena_peak"),
        ["arena-peak-night"] = visitor => OpenArena(visitor, "arena_peak_night"),
        ["arena-prison"] = visitor => OpenArena(visitor, "arena_prison"),
        ["arena-coins"] = visitor => OpenArena(visitor, "arena_coins"),
        ["arena-kiln"] = visitor => OpenArena(visitor, "arena_kiln"),
        ["arena-battlefield"] = visitor => OpenArena(visitor, "arena_battlefield"),
        ["arena-battlefield-night"] = visitor => OpenArena(visitor, "arena_battlefield_night"),
        ["arena-summit"] = visitor => OpenArena(visitor, "arena_summit"),
    };

    /// <summary>
    /// Saves screenshots of an arena from eight directions. In each direction, there is one from the height of the camera during attacks ("high"), and one from
    /// its height in the victory scene ("low").
    /// </summary>
    public static Func<Visitor, Task> FilmDirections(string arena) => async visitor =>
    {
        await OpenArena(visitor, $"arena_{arena}");
        var folder = $"artifacts/screens/arenas-{arena}";
        Directory.CreateDirectory(folder);
        for (var side = 0; side < 360; side += 45)
        {
            Scenes.Find<Arenas>()!.Look(new Vector3(25, side, 0), 10);
            visitor.SavePicture($"{folder}/high-{side:000}.png");
            Scenes.Find<Arenas>()!.Look(new Vector3(13, side, 0), 9);
            visitor.SavePicture($"{folder}/low-{side:000}.png");
        }
    };

    static async Task OpenArena(Visitor visitor, string key)
    {
        await visitor.Open("Arenas");
        await Scenes.Find<Arenas>()!.Show(key);
        await visitor.WaitUntilLoaded();
    }
}
