namespace Baker.Puppets;

/// <summary>Bakes puppets: SVG drawings whose groups become parts that are attached to each other and can move.</summary>
sealed class PuppetSources() : SourceKind("puppets", ".xml")
{
    // Take the SVG files of all folders, because a puppet can use any of them. They are also baked as sprites.
    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path.EndsWith(".svg");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        foreach (var planFile in files.Where(base.Takes))
        {
            var definition = planFile.ReadXml();
            foreach (var drawing in files.Where(file => file.Folder == definition.Attribute("drawings")?.Value))
            {
                // An outfit such as "luo-hanting_snow" can have its own drawing with moods. Moods that are missing there come from the drawing for the usual
                // outfit.
                var faces = files.Where(file => file.Folder == definition.Attribute("faces")?.Value && (file.Name == drawing.Name || file.Name == drawing.Name.Split('_')[0]))
                    .OrderByDescending(file => file.Name == drawing.Name).ToArray();
                yield return new BakeJob([drawing, planFile, .. faces], () => new PuppetBaker(drawing, faces, definition).Bake());
            }
        }
    }
}
