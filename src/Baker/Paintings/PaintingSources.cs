using System.Xml.Linq;
using Baker.Models;

namespace Baker.Paintings;

/// <summary>
/// Bakes the textures of grounds and of surfaces that face up. Their definition files list the layers, from bottom to top. "summit-block.xml" becomes the
/// texture "painting_summit-block".
/// </summary>
sealed class PaintingSources() : SourceKind("paintings", ".xml")
{
    static readonly Dictionary<string, Type> coats = typeof(Coat).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Coat))).ToDictionary(type => type.Name);

    public static string KeyOf(string painting) => "painting_" + painting;

    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () => [Bake(file)]) { IsLarge = true });

    static Baked Bake(SourceFile file)
    {
        var page = XDocument.Parse(file.ReadText(), LoadOptions.SetLineInfo).Root!;
        try
        {
            var sheet = AttributeReader.SetProperties(new Sheet(), page);
            foreach (var element in page.Elements())
            {
                if (!coats.TryGetValue(element.Name.LocalName, out var type)) throw new DefinitionError(element, $"There is no coat <{element.Name}>");
                var coat = AttributeReader.SetProperties((Coat)Activator.CreateInstance(type)!, element);
                try
                {
                    coat.Paint(sheet);
                }
                catch (Exception wrong) when (wrong.GetBaseException() is FormatException or InvalidDataException)
                {
                    throw new DefinitionError(element, wrong.GetBaseException().Message.TrimEnd('.'));
                }
            }
            return new Baked("texture", KeyOf(file.Name), TextureFile.Write(sheet.Width, sheet.Height, sheet.Finish()));
        }
        catch (DefinitionError error)
        {
            throw new SourceError(file, error.Line, error.Message);
        }
    }
}
