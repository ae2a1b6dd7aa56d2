namespace Baker.Animators;

/// <summary>
/// Bakes animation controllers (.xml) together with the clips that they use. A clip with the same name as its text file can also be used without a controller,
/// so it becomes an asset of its own.
/// </summary>
sealed class AnimatorSources() : SourceKind("animators", "")
{
    // Each controller depends on all files of this folder, because any of them can contain its clips. After a change, all controllers are baked again, which is
    // fast.
    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var texts = files.ToDictionary(static file => Path.GetFileName(file.Path), static file => file.ReadText());
        foreach (var file in files)
        {
            if (file.Path.EndsWith(".xml"))
                yield return new BakeJob([file, .. files], () => [new Baked("controller", file.Name + ".controller", AnimationFile.BakeController(file.Name, texts.GetValueOrDefault))]);
            else if (file.ReadText().Contains($"clip {file.Name} "))
                yield return new BakeJob([file], () => [new Baked("clip", file.Name, AnimationFile.BakeClip(file.ReadText(), "content/" + file.Path))]);
        }
    }
}
