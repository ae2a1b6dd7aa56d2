using Kelto;

namespace Launcher;

/// <summary>Opens screens with UI scripts, and saves a picture of each one.</summary>
static class Pictures
{
    /// <summary>
    /// Help text for names with a variable part, such as "arenas/creek" for the arena "creek". Each feature of the game lists its other names itself.
    /// </summary>
    public const string ScriptHelp = """
        arena-creek                  an arena with a fighter at every position
        arenas/creek                 an arena from all sides
        attacks/Heavy/stone          every second frame of an attack; attacks/Heavy/stone/8 against the enemy with the ID 8
        battles/1041/1042            a battle on these battlefields, wave after wave
        dorm-use/SitTea              an animation on all furniture that uses it
        effects/HitPole              eight moments of a visual effect
        ends/1101/Heavy              a victory by a unit with this weapon on this battlefield; ends/1101/Heavy/ultimate by its ultimate
        movements/qi-duo/Counter     eight moments of a character's animation
        plans/1261                   the opening of a battle, the player's first target and landing position, and an enemy's turn
        states/5111                  how a status effect starts, acts and ends
        stories/135                  a story, line by line; stories/135/陪牠跑完 stops at the line with this text
        ultimates/ye-su              an ultimate in one picture; ultimates/ye-su/film frame by frame; ultimates/ye-su/film/1071 on this battlefield
        victories/1101/1/3/5/6/4     the victory of these companions on this battlefield
        """;

    /// <summary>Saves a picture of each screen.</summary>
    /// <param name="qualityLevel">Graphics quality, from 0 (low) to 2 (high). Null keeps the player's setting.</param>
    /// <returns>The number of screens that could not be reached.</returns>
    public static int Save(IEnumerable<string> names, string folder, int? qualityLevel)
    {
        Directory.CreateDirectory(folder);
        var scripts = UiScripts.ReadAll();
        var failures = 0;
        foreach (var name in names)
        {
            var path = Path.GetFullPath(Path.Combine(folder, $"{name.Replace('/', '-')}.png"));
            var visitor = new Visitor();
            try
            {
                Client.BeginRun();
                if (qualityLevel is { } level) SelectQuality(level);
                visitor.Run(scripts.GetValueOrDefault(name) ?? FindScript(name));
                if (Loop.IsQuitting) return failures + 1;
                foreach (var saved in visitor.PictureFolders) Console.WriteLine(saved);
                visitor.SavePicture(path);
                Console.WriteLine(path);
            }
            catch (Exception exception)
            {
                Console.Error.WriteLine($"{name}: {exception.Message} Here the way ended:");
                path = Path.ChangeExtension(path, "stopped.png");
                visitor.SavePicture(path);
                Console.Error.WriteLine(path);
                failures++;
            }
        }
        return failures;
    }

    static void SelectQuality(int level)
    {
        ConfigTools.LoadUserConfig();
        ConfigTools.UserConfig!.optionSetting.SelectQuality(level);
        // Write the settings to the file, because the game loads them from there when it starts.
        ConfigTools.SaveUserConfig();
    }

    /// <summary>Returns the UI script for a name with parameters, such as "stories/135". Any other name is the name of a scene.</summary>
    static Func<Visitor, Task> FindScript(string name) => name.Split('/') switch
    {
        ["movements", var figure, var movement] => MovementScripts.Film(figure, movement),
        ["attacks", var weapon, var situation] => AttackScripts.Film(weapon, situation),
        ["attacks", var weapon, var situation, var struck] => AttackScripts.Film(weapon, situation, struck),
        ["arenas", var arena] => ArenaScripts.FilmDirections(arena),
        ["battles", .. var waves] => CameraScripts.Film([.. waves.Select(int.Parse)]),
        ["plans", var field] => CameraScripts.Plan(int.Parse(field)),
        ["ends", var field, var weapon, .. var how] => CameraScripts.FilmEnd(int.Parse(field), weapon, isUltimate: how is ["ultimate"]),
        ["ultimates", var character] => UltimateScripts.Film(character),
        ["ultimates", var character, "film"] => UltimateScripts.Film(character, isFilmed: true),
        ["ultimates", var character, "film", var field] => UltimateScripts.Film(character, isFilmed: true, int.Parse(field)),
        ["victories", var field, .. var team] => CameraScripts.Win(int.Parse(field), [.. team.Select(int.Parse)]),
        ["states", var effect] => EffectScripts.Film(int.Parse(effect)),
        ["stories", var number] => StoryScripts.SaveScreenshots(int.Parse(number)),
        ["stories", var number, var said] => visitor => StoryScripts.InStory(visitor, int.Parse(number), said),
        ["dorm-use", var movement] => visitor => CompanionScripts.SaveActivities(visitor, movement),
        ["effects", var effect] => MovementScripts.FilmEffect(effect),
        [var arena] when arena.StartsWith("arena-", StringComparison.Ordinal) => visitor => ArenaScripts.OpenArena(visitor, arena["arena-".Length..].Replace('-', '_')),
        _ => visitor => visitor.Open(name),
    };
}
