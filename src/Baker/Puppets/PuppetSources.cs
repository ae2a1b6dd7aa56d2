using System.Xml.Linq;

namespace Baker.Puppets;

/// <summary>Drawings whose groups become parts that hang on each other and can move.</summary>
sealed class PuppetSources() : SourceKind("puppets", ".xml")
{
    // The drawings are sprites as well.
    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path.EndsWith(".svg");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        foreach (var plan in files.Where(base.Takes))
        {
            var page = XDocument.Parse(plan.ReadText(), LoadOptions.SetLineInfo).Root!;
            foreach (var drawing in files.Where(file => file.Folder == page.Attribute("drawings")?.Value))
            {
                // In another dress, "luo-hanting_snow", she has her own face, and what is different there.
                var faces = files.Where(file => file.Folder == page.Attribute("faces")?.Value && (file.Name == drawing.Name || file.Name == drawing.Name.Split('_')[0]))
                    .OrderByDescending(file => file.Name == drawing.Name).ToArray();
                yield return new BakeJob([drawing, plan, .. faces], () => new CutDrawing(drawing, faces, plan, page).Bake());
            }
        }
    }
}
