using Kelto;

namespace Baker.Animators;

/// <summary>Controllers, each with the clips that it uses, and clips that stand for themselves.</summary>
sealed class AnimatorSources() : SourceKind("animators", "")
{
    public override string[] Code => ["src/Baker/Animators", "src/Engine", "src/Game"];

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        GameLayers.Define();
        var clips = files.Where(static file => file.Path.EndsWith(".clips")).ToDictionary(static file => file.Name);
        var alone = clips.Keys.ToHashSet();
        foreach (var file in files.Where(static file => file.Path.EndsWith(".xml")))
        {
            var used = AnimationFile.ClipsOf(file.ReadText(), "content/" + file.Path).Where(clips.ContainsKey).ToArray();
            alone.ExceptWith(used);
            yield return new BakeJob([file, .. used.Select(name => clips[name])], () =>
                [new Baked("controller", file.Name + ".controller", AnimationFile.BakeController(file.ReadText(), "content/" + file.Path, name => clips.GetValueOrDefault(name)?.ReadText()))]);
        }
        foreach (var name in alone) yield return new BakeJob([clips[name]], () => [new Baked("clip", name, clips[name].Bytes)]);
    }
}
