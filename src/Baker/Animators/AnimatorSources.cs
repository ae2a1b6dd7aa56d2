namespace Baker.Animators;

/// <summary>
/// Bakes animation controllers (.xml) together with the clips that they use. If a clip has the same name as the text file that contains it, the clip is also
/// baked as an asset of its own.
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
