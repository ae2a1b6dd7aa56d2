using System.Xml.Linq;
using Kelto;

namespace Baker.Figures;

/// <summary>Makes a woman from her page: a sheet of numbers, and the parts of her hair, dress and gear, each with its own.</summary>
static class FigureBaker
{
    /// <summary>From portraits to figures that are a few dozen pixels high.</summary>
    static readonly float[] details = [1, 0.6f, 0.35f];

    static readonly Dictionary<string, Type> parts = typeof(Part).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Part))).ToDictionary(type => type.Name);

    /// <param name="features">Her face, as her portrait has it.</param>
    /// <param name="dress">What she wears instead of what her page says.</param>
    public static ModelBundle Bake(XElement page, Skeleton skeleton, Portraits.Features features, XElement? dress = null)
    {
        var sheet = Page.Fill(new FigureSheet(features), page, "robe");
        if (dress is not null)
        {
            // What all of them wear has a colour that is hers.
            var robe = page.Attribute("robe")?.Value ?? "#5f8fb8";
            foreach (var color in dress.DescendantsAndSelf().Attributes().Where(static color => color.Value == "robe")) color.Value = robe;
            Page.Fill(sheet, dress);
        }
        foreach (var loose in sheet.Loose.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)) skeleton.Loosen(loose, page);
        var bundle = new ModelBundle(isAnimated: true, sheet.Tall * Stature.Scale);
        var levels = details.Select(detail => Build(page, dress, sheet, skeleton, detail)).ToArray();
        // Whoever wears no cape needs nothing to swing there.
        skeleton.LooseEnds.RemoveAll(loose => !levels[0].Body.HangsOn(loose.Joint));
        var stature = new Stature(sheet, skeleton);
        var bones = bundle.AddJoints(stature.Joints);
        bundle.AddSurface("Body", "Character_SB", BodySheet.Paint(sheet), new() { ["_Diffuse_Scale"] = BodySheet.Scale, ["_Tall"] = new Vector4(1.3f * Stature.Scale * sheet.Tall) },
            bones, Finish(level => level.Body, new Shelter([levels[^1].Body, levels[^1].Face])));
        // A quarter of the sheet each way; the game turns it over by the offset.
        bundle.AddSurface("Face", "Character_SB", FaceSheet.Paint(sheet, levels[0].Fringe), new() { ["_Diffuse_Scale"] = new Vector4(0.25f, 0.25f, 0, 0) }, bones, Finish(level => level.Face));
        bundle.Add<Blink>("Root");
        bundle.Add<RestingSkirt>("Root");
        return bundle;

        (MeshVertex[], int[])[] Finish(Func<Figure, MeshBuilder> surface, Shelter? shelter = null) => [.. levels.Select(level => surface(level).Build(Figure.Light, stature.Fit, shelter))];
    }

    static Figure Build(XElement page, XElement? dress, FigureSheet sheet, Skeleton skeleton, float detail)
    {
        var figure = new Figure(sheet, skeleton, detail);
        new Skin().Build(figure);
        foreach (var (part, element) in PartsOf(page).Where(made => dress is null || made.Part.IsOwn).Concat(dress is null ? [] : PartsOf(dress)))
        {
            try
            {
                part.Build(figure);
            }
            catch (InvalidDataException wrong)
            {
                throw new PageError(element, wrong.Message.TrimEnd('.'));
            }
        }
        return figure;
    }

    static IEnumerable<(Part Part, XElement Element)> PartsOf(XElement page)
    {
        foreach (var element in page.Elements())
        {
            if (!parts.TryGetValue(element.Name.LocalName, out var type)) throw new PageError(element, $"There is no part <{element.Name}>");
            yield return (Page.Fill((Part)Activator.CreateInstance(type)!, element), element);
        }
    }
}
