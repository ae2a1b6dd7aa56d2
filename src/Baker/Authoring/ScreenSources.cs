using Kelto;

namespace Baker.Authoring;

/// <summary>
/// Scenes and templates. Each takes in what it uses of the others, and is checked against the components of the game,
/// so that the client reads only what it can build.
/// </summary>
sealed class ScreenSources() : SourceKind("", ".xml")
{
    public override string[] Code => ["src/Baker/Authoring", "src/Engine", "src/Game"];

    public override bool Takes(SourceFile file) => AuthoredScreens.Takes(file.Path);

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        GameLayers.Define();
        var screens = new AuthoredScreens(files.Select(static file => (file.Path, file.ReadText())));
        var paths = screens.Paths.ToHashSet();
        return files.Where(file => paths.Contains(file.Path)).Select(file => new BakeJob([file, .. files], () => Bake(screens, file)));
    }

    static IEnumerable<Baked> Bake(AuthoredScreens screens, SourceFile file)
    {
        var isScene = AuthoredScreens.IsScene(file.Path);
        yield return isScene ? new Baked("scene", file.Name, screens.Bake(file.Path)) : new Baked("template", file.Name + ".prefab", screens.Bake(file.Path));
        if (!isScene && screens.IsRecord(file.Path)) yield return new Baked("record", file.Name + ".asset", [], RecordPage.Details);
    }
}
