using Baker.Puppets;

namespace Baker.Ultimates;

/// <summary>
/// Bakes the cut-ins: short animations that fill the screen when a unit uses its strongest attack (ultimate). One table describes the cut-in of all companions,
/// another one that of all enemies. A text file beside each table contains the values that differ between the characters.
/// </summary>
sealed class UltimateSources() : SourceKind("ultimates", "")
{
    const string Kit = "ultimates/kit", BattleFaces = "ultimates/faces", PuppetPlan = "puppets/heroine.xml";

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path == PuppetPlan || file.Path.EndsWith(".svg") && file.Folder is "sprites/people" or "sprites/foes";

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var drawings = Array.FindAll(files, static file => file.Path.EndsWith(".svg"));
        // Most drawings in this folder appear in several full-screen animations, so they become shared sprites. Masks and letters do not.
        foreach (var page in drawings.Where(static file => file.Folder == Kit && !file.Name.StartsWith("open_") && !file.Name.StartsWith("word_")))
            yield return new BakeJob([page], () => CutInSprites.BakeFromKit(page, SpriteOf(page)));
        foreach (var table in files.Where(static file => file.Path.EndsWith(".cut")))
        {
            var groups = Array.Find(files, static file => file.Path == PuppetPlan)
                ?? throw new SourceError(table, 0, $"The cut-ins need the file content/{PuppetPlan}, which does not exist.");
            var words = Array.Find(files, file => file.Folder == table.Folder && file.Name == table.Name && file.Path.EndsWith(".txt"));
            foreach (var values in words is null ? [[]] : ReadWords(words))
            {
                var text = CutInTable.FillPlaceholders(table.ReadText(), values);
                yield return new BakeJob([table, groups, .. words is null ? [] : new[] { words }, .. drawings.Where(drawing => text.Contains(drawing.Name))],
                    () => Bake(table, values, drawings, groups));
            }
        }
    }

    static IEnumerable<Baked> Bake(SourceFile file, Dictionary<string, string> values, SourceFile[] drawings, SourceFile groups)
    {
        var table = new CutInTable(file, values);
        var pivots = groups.ReadXml().Descendants("Part").ToDictionary(PuppetBaker.GroupOf, PuppetBaker.PivotOf);
        var drawingCache = new Dictionary<string, CutInDrawing>();
        return new CutInBaker($"{values.GetValueOrDefault("name", file.Name)}_cut", table, Draw, pivots).Bake();

        CutInDrawing Draw(CutInPart part, int copy)
        {
            var name = part.DrawingOf(copy);
            // Two parts can show the same character with different moving groups. So give each part its own drawing.
            var key = name[0] == '@' ? $"{part.Line}{name}" : $"{part.IsMask}{name}";
            return drawingCache.TryGetValue(key, out var drawing) ? drawing : drawingCache[key] = Find(name, part)
                ?? throw table.CreateError($"There is no drawing \"{name}\"{Spelling.Hint(name, drawings.Select(static drawing => drawing.Name))}.", part.Line);
        }

        CutInDrawing? Find(string name, CutInPart part) => name.Split('#', ':') switch
        {
            [['@', .. var character], .. var rest] => (In("sprites/people", character) ?? In("sprites/foes", character)) is { } person
                ? CutInDrawing.LoadCharacter(person, In(BattleFaces, character), [.. pivots.Keys, .. part.Joints.Keys], part.Joints.Keys, rest is [var only] ? only.Split('+') : null) : null,
            [var page, .. var view] => In(Kit, page) is { } drawn ? CutInDrawing.LoadFromKit(drawn, view.FirstOrDefault(), view.Length > 0 || part.IsMask ? null : SpriteOf(drawn)) : null,
            _ => null,
        };

        SourceFile? In(string folder, string name) => Array.Find(drawings, drawing => drawing.Folder == folder && drawing.Name == name);
    }

    static string SpriteOf(SourceFile page) => $"cut_{page.Name}";

    /// <summary>Reads one character per line: "name=suobei-huan deep=#14261c". Text after " # " is a comment.</summary>
    static IEnumerable<Dictionary<string, string>> ReadWords(SourceFile file)
        => file.ReadText().Split('\n').Select(static line => line.StartsWith('#') ? "" : line.Split(" # ")[0]).Where(static line => line.Trim() != "")
            .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static word => word.Split('=', 2)).ToDictionary(static pair => pair[0], static pair => pair[^1]));
}
