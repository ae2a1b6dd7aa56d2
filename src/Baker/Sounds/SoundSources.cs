/*
 * Plan sorts files by their paths alone; the functions it puts into the jobs read and bake them. A
 * score goes through Play and gives one sound. A recipe goes to Make, directly or through Sing,
 * which calls Make once for each voice.
 */
namespace Baker.Sounds;

/// <summary>
/// Bakes audio: scores become music, and recipes become sound effects. In a folder with "singers.txt", each recipe is baked once for every voice in that file.
/// </summary>
sealed class SoundSources() : SourceKind("audio", "")
{
    /// <summary>
    /// The slash belongs to the name, so "/oldsingers.txt" doesn't match.
    /// </summary>
    const string ScoreEnding = ".score", SingersName = "/singers.txt";

    public override bool Takes(SourceFile file)
        => base.Takes(file) && (file.Path.EndsWith(ScoreEnding) || file.Path.EndsWith(".sound") || file.Path.EndsWith(SingersName));

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        // The key is the exact folder, so voices don't apply to recipes in subfolders. Scores are
        // tested first below and ignore the voices.
        var singers = files.Where(file => file.Path.EndsWith(SingersName)).ToDictionary(file => file.Folder);
        foreach (var file in files.Except(singers.Values))
        {
            if (file.Path.EndsWith(ScoreEnding)) yield return new BakeJob([file], () => [Play(file)]) { IsLarge = true };
            else if (singers.TryGetValue(file.Folder, out var who))
                yield return new BakeJob([file, who], () => Sing(file, [.. Singer.Read(who)]));
            else yield return new BakeJob([file], () => [Make(Recipe.Read(file))]);
        }
    }

    static Baked Play(SourceFile file)
    {
        var score = ScoreReader.Read(file);
        Harmony.Check(file, score);
        return new Baked("sound", score.Name, MusicStudio.Perform(score).Pack(stereo: true, loops: !score.PlaysOnce));
    }

    static IEnumerable<Baked> Sing(SourceFile file, Singer[] singers)
    {
        var recipe = Recipe.Read(file, singers);
        return singers.Select(singer => Make(singer.Apply(recipe)));
    }

    /// <summary>
    /// A loop length above 0 takes precedence: the variation count and IsStereo are then not used.
    /// Otherwise, Join pads several takes to equal whole blocks.
    /// </summary>
    static Baked Make(Recipe recipe) => new("sound", recipe.Name, recipe.LoopLength > 0
        ? EffectStudio.MakeLoop(recipe).Pack(stereo: true, loops: true)
        : Wave.Join([.. Enumerable.Range(0, recipe.VariationCount).Select(take => EffectStudio.Make(recipe, take))], AudioFile.BlockLength)
            .Pack(recipe.IsStereo, loops: false, recipe.VariationCount, recipe.LowersMusic));
}
