/*
 * Drives the arena screens by script and takes pictures of them. Each entry of the table pairs a
 * hyphenated name with a routine; the arena entries hand a full key with underscores to ToArena,
 * which opens the "Arenas" screen, shows that arena and waits for it to settle. Turn takes the
 * same path first, and then moves the camera of the open screen between pictures.
 */
using System.Numerics;
using Kelto.Editors;

namespace Launcher;

sealed class ArenaWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["arena"] = visitor => visitor.Open("Arena"),
        ["arena-creek"] = visitor => ToArena(visitor, "arena_creek"),
        ["arena-creek-dusk"] = visitor => ToArena(visitor, "arena_creek_dusk"),
        ["arena-creek-night"] = visitor => ToArena(visitor, "arena_creek_night"),
        ["arena-ferry"] = visitor => ToArena(visitor, "arena_ferry"),
        ["arena-ferry-night"] = visitor => ToArena(visitor, "arena_ferry_night"),
        ["arena-pond"] = visitor => ToArena(visitor, "arena_pond"),
        ["arena-stage"] = visitor => ToArena(visitor, "arena_stage"),
        ["arena-canal"] = visitor => ToArena(visitor, "arena_canal"),
        ["arena-canal-night"] = visitor => ToArena(visitor, "arena_canal_night"),
        ["arena-peak"] = visitor => ToArena(visitor, "arena_peak"),
        ["arena-peak-night"] = visitor => ToArena(visitor, "arena_peak_night"),
        ["arena-prison"] = visitor => ToArena(visitor, "arena_prison"),
        ["arena-coins"] = visitor => ToArena(visitor, "arena_coins"),
        ["arena-kiln"] = visitor => ToArena(visitor, "arena_kiln"),
        ["arena-battlefield"] = visitor => ToArena(visitor, "arena_battlefield"),
        ["arena-battlefield-night"] = visitor => ToArena(visitor, "arena_battlefield_night"),
        ["arena-summit"] = visitor => ToArena(visitor, "arena_summit"),
    };

    /// <summary>
    /// Saves screenshots of an arena from eight directions. The camera is once as high as during attacks ("high") and once as low as in the victory scene
    /// ("low").
    /// </summary>
    public static Func<Visitor, Task> Turn(string arena) => async visitor =>
    {
        // Turn adds "arena_" itself, so it takes "creek_night", not "arena_creek_night". This call
        // must come first, because the loop looks up the Arenas object of the opened screen.
        await ToArena(visitor, $"arena_{arena}");
        var folder = $"artifacts/screens/arenas-{arena}";
        Directory.CreateDirectory(folder);
        // The angles run from 0 to 315, since 360 would repeat 0. Three digits in the file name,
        // as in "high-045.png", keep the pictures sorted by angle.
        for (var side = 0; side < 360; side += 45)
        {
            Scenes.Find<Arenas>()!.Look(new Vector3(25, side, 0), 10);
            visitor.SavePicture($"{folder}/high-{side:000}.png");
            Scenes.Find<Arenas>()!.Look(new Vector3(13, side, 0), 9);
            visitor.SavePicture($"{folder}/low-{side:000}.png");
        }
    };

    static async Task ToArena(Visitor visitor, string key)
    {
        await visitor.Open("Arenas");
        await Scenes.Find<Arenas>()!.Show(key);
        await visitor.Settle();
    }
}
