namespace Baker.Animators;

/// <summary>Controllers, each with the clips that it uses. A file with a clip of its own name also gives that clip alone.</summary>
sealed class AnimatorSources() : SourceKind("animators", "")
{
    // Text is put together in no time, so all is made anew when anything here has changed.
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
