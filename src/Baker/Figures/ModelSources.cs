using System.Xml.Linq;

namespace Baker.Figures;

/// <summary>Pages of text that describe figures, foes, weapons and places, made to templates that the game copies.</summary>
sealed class ModelSources() : SourceKind("models", "")
{
    const string SkeletonEnding = ".skeleton";

    public override string[] Code => ["src/Baker/Figures", "src/Engine/Graphics/World"];

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var skeleton = Array.Find(files, file => file.Path.EndsWith(SkeletonEnding))!;
        return files.Where(file => file.Path.EndsWith(".xml")).Select(file => new BakeJob([file, skeleton], () => [Bake(file, skeleton)]));
    }

    static Baked Bake(SourceFile file, SourceFile skeleton)
    {
        var page = XDocument.Parse(file.ReadText(), LoadOptions.SetLineInfo).Root!;
        try
        {
            var draft = page.Name.LocalName switch
            {
                "Figure" => FigureBaker.Bake(page, Skeleton.Read(skeleton.ReadText())),
                _ => throw new PageError(page, $"Nothing is known of a <{page.Name}>"),
            };
            return new Baked("template", file.Name + ".prefab", ModelFile.Write(draft), ModelFile.Details);
        }
        catch (PageError error)
        {
            throw new SourceError(file, error.Line, error.Message);
        }
    }
}
