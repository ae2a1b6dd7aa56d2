namespace Baker.Authoring;

/// <summary>
/// Bakes scenes and templates. Includes the templates that they use, and checks all components and attributes, so that the game never loads an invalid screen.
/// </summary>
sealed class ScreenSources() : SourceKind("", ".xml")
{
    public override bool Takes(SourceFile file) => AuthoredScreens.IsScreenFile(file.Path);

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var uses = new TemplateUse(files);
        var screens = new AuthoredScreens(files.Select(static file => (file.Path, file.ReadText())));
        var paths = screens.Paths.ToHashSet();
        return files.Where(file => paths.Contains(file.Path)).Select(file => new BakeJob([file, .. uses.PartsOf(file)], () => Bake(screens, file)));
    }

    static IEnumerable<Baked> Bake(AuthoredScreens screens, SourceFile file)
    {
        var isScene = AuthoredScreens.IsScene(file.Path);
        var needs = new List<AssetNeed>();
        var bytes = screens.Bake(file.Path, needs);
        foreach (var need in needs) yield return Baked.Need(need);
        yield return isScene ? new Baked("scene", file.Name, bytes) : new Baked("template", file.Name + ".prefab", bytes);
        if (!isScene && screens.IsRecord(file.Path)) yield return new Baked("record", file.Name + ".asset", [], RecordPage.Details);
    }
}
