using System.Numerics;
using Kelto.Editors;

namespace Launcher;

sealed class ArenaScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["arena"] = visitor => visitor.Open("Arena"),
    };

    /// <summary>
    /// Saves screenshots of an arena from eight directions. In each direction, there is one from the height of the camera during attacks ("high"), and one from
    /// its height in the victory scene ("low").
    /// </summary>
    public static Func<Visitor, Task> FilmDirections(string arena) => async visitor =>
    {
        await OpenArena(visitor, arena);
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

    /// <summary>Shows an arena with a fighter at every position.</summary>
    /// <param name="arena">Name of the arena without "arena_" at its start, such as "creek_night".</param>
    public static async Task OpenArena(Visitor visitor, string arena)
    {
        await visitor.Open("Arenas");
        CheckName(arena, Arenas.Names.Select(static name => name["arena_".Length..]));
        await Scenes.Find<Arenas>()!.Show($"arena_{arena}");
        await visitor.WaitUntilLoaded();
    }
}
