namespace Baker.Sounds;

/// <summary>Scores are played to music, recipes to effects.</summary>
sealed class SoundSources() : SourceKind("audio", "")
{
    const string ScoreEnding = ".score";

    public override string[] Code => ["src/Baker/Sounds", "src/Engine/Audio/AudioFile.cs", "Directory.Packages.props"];

    public override bool Takes(SourceFile file) => base.Takes(file) && (file.Path.EndsWith(ScoreEnding) || file.Path.EndsWith(".sound"));

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
        => files.Select(static file => new BakeJob([file], () => [new Baked("sound", file.Name, Bake(file))]));

    static byte[] Bake(SourceFile file)
    {
        if (!file.Path.EndsWith(ScoreEnding)) return Foundry.Make(Recipe.Read(file)).Pack(stereo: false, loops: false);
        var score = ScoreReader.Read(file);
        Harmony.Check(file, score);
        return Studio.Record(score).Pack(stereo: true, loops: !score.Once);
    }
}
