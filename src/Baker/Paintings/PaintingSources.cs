using Baker.Models;

namespace Baker.Paintings;

/// <summary>
/// Bakes the textures of grounds and of surfaces that face up. Their definition files list the layers, from bottom to top. "summit-block.xml" becomes the
/// texture "painting_summit-block".
/// </summary>
sealed class PaintingSources() : SourceKind("paintings", ".xml")
{
    static readonly Dictionary<string, Type> layerTypes = typeof(PaintingLayer).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PaintingLayer))).ToDictionary(type => type.Name);

    public static string KeyOf(string painting) => "painting_" + painting;

    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () => [Bake(file)]) { IsLarge = true });

    static Baked Bake(SourceFile file)
    {
        var definition = file.ReadXml();
        var painting = AttributeReader.SetProperties(new Painting(), definition);
        foreach (var element in definition.Elements())
        {
            if (!layerTypes.TryGetValue(element.Name.LocalName, out var type)) throw new SourceError(element, $"There is no layer <{element.Name}>.");
            var layer = AttributeReader.SetProperties((PaintingLayer)Activator.CreateInstance(type)!, element);
            SourceError.Locate(element, () => layer.Paint(painting));
        }
        return new Baked("texture", KeyOf(file.Name), TextureFile.Write(painting.Width, painting.Height, painting.Finish()));
    }
}
