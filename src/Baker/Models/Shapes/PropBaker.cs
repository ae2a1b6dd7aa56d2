using System.Xml.Linq;
using Baker.Paintings;
using Kelto;

namespace Baker.Models;

/// <summary>Creates the model of a weapon, an enemy or a piece of scenery from its definition file.</summary>
static class PropBaker
{
    static readonly float[] details = [1, 0.6f];

    /// <summary>
    /// Levels of detail of enemies, from near to far; 1 is the full number of triangles. At a distance, enemies keep more triangles than other props, because
    /// they are in the middle of the screen.
    /// </summary>
    static readonly float[] foeDetails = [1, 0.8f, 0.4f];

    /// <summary>Levels of detail of furniture. The last one is very simple, because a room contains many pieces and the camera is far away.</summary>
    static readonly float[] furnitureDetails = [1, 0.6f, MeshBuilder.LowestDetail];

    /// <summary>
    /// Colors for the texture with fur, wood grain and other patterns. The lines are painted in this hair color, because it is visible on fur, on wood and on
    /// straw.
    /// </summary>
    static readonly CharacterParameters patternParameters = new(new()) { Hair = new(0.62f, 0.46f, 0.36f) };

    /// <summary>Longest edge of grounds, floors and walls, in meters. The light of lamps is only calculated at vertices, so it would be missing in the middle of longer edges.</summary>
    const float LongestLitEdge = 0.8f;

    /// <summary>Creates the model at all levels of detail.</summary>
    /// <param name="findDefinition">Returns another definition file that this one includes, by name; null if it does not exist.</param>
    /// <param name="findDrawing">Returns the text of an SVG drawing, by name.</param>
    public static ModelBundle Bake(XElement definition, Func<string, XElement?> findDefinition, Func<string, string> findDrawing)
    {
        var isFoe = definition.Name.LocalName == "Foe";
        var levels = (isFoe ? foeDetails : details).Select(detail =>
        {
            var baker = new ShapeBuilder(findDefinition, detail);
            baker.Read(definition);
            return baker;
        }).ToArray();
        var finest = levels[0];

        var painting = definition.Attribute("painting")?.Value;
        var bundle = new ModelBundle(isAnimated: definition.Name.LocalName != "Thing") { TopTexture = painting is null ? null : PaintingSources.KeyOf(painting) };
        var bones = bundle.AddJoints(finest.Skeleton);
        var shader = definition.Attribute("shader")?.Value ?? (definition.Name.LocalName != "Thing" ? "Character_SB" : painting is null ? "Toon" : "Painted");
        var shelter = isFoe ? new AmbientOcclusion(levels[^1].Surfaces.Values) : null;
        var drawn = finest.PatternedSurfaces.Count > 0 ? BodyTexture.Paint(patternParameters) : null;
        foreach (var name in finest.Surfaces.Keys.Order())
        {
            var mask = finest.Masks.GetValueOrDefault(name);
            bundle.AddSurface(name, shader, mask is not null ? MaskTexture.Paint(mask, findDrawing(mask.Drawing)) : finest.PatternedSurfaces.Contains(name) ? drawn : null,
                ValuesOf(definition, isFoe, mask is not null, finest.PatternedSurfaces.Contains(name)), bones,
                [.. levels.Select(level => TriangleSplitter.Split(painting is null ? float.MaxValue : LongestLitEdge, level.Surfaces[name].Build(Light, occlusion: shelter)))],
                definition.Attribute("shadows")?.Value != "none");
        }
        if (finest.Masks.ContainsKey("Face")) bundle.Add<Blink>("Root");
        return bundle;
    }

    /// <summary>
    /// Returns one mesh for each material in the definition file of a furniture item. Elements that are not shapes are removed from
    /// <paramref name="definition"/>.
    /// </summary>
    public static IEnumerable<(string Surface, ModelDraft Mesh)> BakeFurniture(XElement definition, Func<string, XElement?> findDefinition)
    {
        definition.Elements().Where(static element => !ShapeBuilder.IsShape(element)).Remove();
        var levels = furnitureDetails.Select(detail =>
        {
            var baker = new ShapeBuilder(findDefinition, detail);
            baker.Read(definition);
            return baker.Surfaces;
        }).ToArray();
        var longest = definition.Name.LocalName == "Room" && definition.Attribute("material") is null ? LongestLitEdge : float.MaxValue;
        foreach (var surface in levels[0].Keys)
        {
            var draft = new ModelDraft();
            draft.Surfaces.Add(new ModelDraft.Surface(0, "", [], [.. levels.Select(level => TriangleSplitter.Split(longest, level[surface].Build(Light)))]));
            yield return (surface, draft);
        }
    }

    static Dictionary<string, Vector4> ValuesOf(XElement definition, bool isFoe, bool hasMask, bool isDrawn)
    {
        var values = new Dictionary<string, Vector4>();
        if (isFoe) values["_Tall"] = new Vector4(1.4f);
        if (isDrawn) values["_Diffuse_Scale"] = BodyTexture.Scale;
        if (hasMask) values["_Diffuse_Scale"] = new Vector4(0.25f, 0.25f, 0, 0);
        if (definition.Attribute("sheet") is { } sheet) SourceError.Locate(definition, () => values["_Sheet"] = new Vector4(AttributeReader.ParseNumbers(sheet.Value, 4)));
        return values;
    }

    /// <summary>Returns how much light reaches a point, from 0 to 1. Surfaces that face down get less light, and so does the lower end of walls.</summary>
    static float Light(Vector3 point, Vector3 normal)
        => 1 - 0.45f * MathF.Max(0, -normal.Y) - 0.35f * Curve.Step(0.35f, 0, MathF.Abs(point.Y)) * Curve.Step(0.9f, 0.1f, MathF.Abs(normal.Y));
}
