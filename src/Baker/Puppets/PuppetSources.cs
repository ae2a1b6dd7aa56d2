using System.Xml.Linq;

namespace Baker.Puppets;

/// <summary>Drawings whose groups become parts that hang on each other and can move.</summary>
sealed class PuppetSources() : SourceKind("puppets", ".xml")
{
    public override string[] Code => ["src/Baker/Puppets", "src/Baker/Sprites", "src/Engine/Assets/SpriteEntry.cs", "src/Engine/Assets/TextureFile.cs", "Directory.Packages.props"];

    // The drawings are sprites as well.
    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path.EndsWith(".svg");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        foreach (var plan in files.Where(base.Takes))
        {
            var page = XDocument.Parse(plan.ReadText(), LoadOptions.SetLineInfo).Root!;
            foreach (var drawing in files.Where(file => file.Folder == page.Attribute("drawings")?.Value))
            {
                var faces = Array.Find(files, file => file.Folder == page.Attribute("faces")?.Value && file.Name == drawing.Name);
                yield return new BakeJob([drawing, plan, .. faces is null ? [] : new[] { faces }], () => new CutDrawing(drawing, faces, plan, page).Bake());
            }
        }
    }
}
