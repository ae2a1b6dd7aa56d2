namespace Launcher;

/// <summary>Goes to screens like a player and saves how they look.</summary>
static class Pictures
{
    /// <summary>
    /// Says how many could not be reached. "movements/qi-duo/Counter" shows eight moments of what a figure does, "effects/HitPole" those of an effect,
    /// "attacks/Heavy/stone" saves an attack frame by frame, "ultimates/ye-su" shows one from its beginning to its end, "ultimates/ye-su/film" saves it frame by frame,
    /// "states/5111" films a state on somebody, "battles/1101" a battle on that battlefield, "battles/1041/1042" one with two waves, "plans/1261" the player's first turn there, "ends/1101/Heavy" or "ends/1101/Heavy/ultimate" how it is won, "arenas/creek" an arena from all sides,
    /// "stories/135/陪牠跑完" a story at these words, "stories/135" all its lines, "dorm-use/Sit" that on all seats, any other name is taken for a scene.
    /// </summary>
    public static int Save(IEnumerable<string> names, string folder)
    {
        Directory.CreateDirectory(folder);
        var walks = RoomWalks.ReadAll();
        var failures = 0;
        foreach (var name in names)
        {
            var path = Path.GetFullPath(Path.Combine(folder, $"{name.Replace('/', '-')}.png"));
            var visitor = new Visitor();
            try
            {
                Client.BeginRun();
                visitor.Run(walks.GetValueOrDefault(name) ?? name.Split('/') switch
                {
                    ["movements", var figure, var movement] => MovementWalks.Film(figure, movement),
                    ["attacks", var weapon, var situation] => AttackWalks.Film(weapon, situation),
                    ["attacks", var weapon, var situation, var struck] => AttackWalks.Film(weapon, situation, struck),
                    ["arenas", var arena] => ArenaWalks.Turn(arena),
                    ["battles", .. var waves] => CameraWalks.Film([.. waves.Select(int.Parse)]),
                    ["plans", var field] => CameraWalks.Plan(int.Parse(field)),
                    ["ends", var field, var weapon, .. var how] => CameraWalks.FilmEnd(int.Parse(field), weapon, isUltimate: how is ["ultimate"]),
                    ["ultimates", var who] => UltimateWalks.Film(who),
                    ["ultimates", var who, "film"] => UltimateWalks.Film(who, isFilmed: true),
                    ["states", var effect] => EffectWalks.Film(int.Parse(effect)),
                    ["stories", var number] => StoryWalks.Film(int.Parse(number)),
                    ["stories", var number, var said] => visitor => StoryWalks.InStory(visitor, int.Parse(number), said),
                    ["dorm-use", var movement] => visitor => CompanionWalks.ShowUses(visitor, movement),
                    ["effects", var effect] => MovementWalks.FilmEffect(effect),
                    _ => visitor => visitor.Open(name),
                });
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
}
