using System.Xml.Linq;
using Baker.Paintings;
using Kelto;

namespace Baker.Figures;

/// <summary>Makes a model of a page of shapes: a thing of the scenery, a weapon or a foe.</summary>
static class ThingModel
{
    static readonly float[] details = [1, 0.6f];

    /// <summary>They stand in the middle of every picture.</summary>
    static readonly float[] foeDetails = [1, 0.8f, 0.4f];

    /// <summary>Of furniture there is much, and it stands far away.</summary>
    static readonly float[] furnitureDetails = [1, 0.6f, MeshBuilder.Rough];

    /// <summary>Between all colours of fur, wood and straw, so that strands of it are seen on each.</summary>
    static readonly FigureSheet strokes = new(new()) { Hair = new(0.62f, 0.46f, 0.36f) };

    /// <summary>Grounds, floors and walls are lit like what stands there, at their corners.</summary>
    const float LongestLit = 0.8f;

    /// <param name="findPage">Pages that this one may include, by name.</param>
    /// <param name="findDrawing">The text of a drawing.</param>
    public static ModelBundle Bake(XElement page, Func<string, XElement?> findPage, Func<string, string> findDrawing)
    {
        var isFoe = page.Name.LocalName == "Foe";
        var levels = (isFoe ? foeDetails : details).Select(detail =>
        {
            var baker = new ThingBaker(findPage, detail);
            baker.Read(page);
            return baker;
        }).ToArray();
        var finest = levels[0];

        var painting = page.Attribute("painting")?.Value;
        var bundle = new ModelBundle(isAnimated: page.Name.LocalName != "Thing") { Painting = painting is null ? null : PaintingSources.KeyOf(painting) };
        var bones = bundle.AddJoints(finest.Skeleton);
        var shader = page.Attribute("shader")?.Value ?? (page.Name.LocalName != "Thing" ? "Character_SB" : painting is null ? "Toon" : "Painted");
        var shelter = isFoe ? new Shelter(levels[^1].Surfaces.Values) : null;
        var drawn = finest.Drawn.Count > 0 ? BodySheet.Paint(strokes) : null;
        foreach (var name in finest.Surfaces.Keys.Order())
        {
            var mask = finest.Masks.GetValueOrDefault(name);
            bundle.AddSurface(name, shader, mask is not null ? MaskSheet.Paint(mask, findDrawing(mask.Drawing)) : finest.Drawn.Contains(name) ? drawn : null,
                ValuesOf(page, isFoe, mask is not null, finest.Drawn.Contains(name)), bones,
                [.. levels.Select(level => Divide.Into(painting is null ? float.MaxValue : LongestLit, level.Surfaces[name].Build(Light, shelter: shelter)))],
                page.Attribute("shadows")?.Value != "none");
        }
        if (finest.Masks.ContainsKey("Face")) bundle.Add<Blink>("Root");
        return bundle;
    }

    /// <summary>The shapes of a page, whatever else stands between them: one mesh for each surface.</summary>
    public static IEnumerable<(string Surface, ModelDraft Mesh)> Shapes(XElement page, Func<string, XElement?> findPage)
    {
        page.Elements().Where(static element => !ThingBaker.Knows(element)).Remove();
        var levels = furnitureDetails.Select(detail =>
        {
            var baker = new ThingBaker(findPage, detail);
            baker.Read(page);
            return baker.Surfaces;
        }).ToArray();
        var longest = page.Name.LocalName == "Room" && page.Attribute("material") is null ? LongestLit : float.MaxValue;
        foreach (var surface in levels[0].Keys)
        {
            var draft = new ModelDraft();
            draft.Surfaces.Add(new ModelDraft.Surface(0, "", [], [.. levels.Select(level => Divide.Into(longest, level[surface].Build(Light)))]));
            yield return (surface, draft);
        }
    }

    static Dictionary<string, Vector4> ValuesOf(XElement page, bool isFoe, bool hasMask, bool isDrawn)
    {
        var values = new Dictionary<string, Vector4>();
        if (isFoe) values["_Tall"] = new Vector4(1.4f);
        if (isDrawn) values["_Diffuse_Scale"] = BodySheet.Scale;
        if (hasMask) values["_Diffuse_Scale"] = new Vector4(0.25f, 0.25f, 0, 0);
        if (page.Attribute("sheet") is { } sheet && Page.Numbers(sheet.Value) is [var inner, var edge, var strength, var wisps]) values["_Sheet"] = new Vector4(inner, edge, strength, wisps);
        return values;
    }

    /// <summary>What looks down gets less light, most of all near the ground.</summary>
    static float Light(Vector3 point, Vector3 normal)
        => 1 - 0.45f * MathF.Max(0, -normal.Y) - 0.35f * Curve.Step(0.35f, 0, MathF.Abs(point.Y)) * Curve.Step(0.9f, 0.1f, MathF.Abs(normal.Y));
}
