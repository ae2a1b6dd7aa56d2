using System.Xml.Linq;
using Kelto;

namespace Baker.Models;

/// <summary>
/// Creates the model of a character from its definition file: parameters for the whole body, and one element for each piece of hair, clothing and equipment.
/// </summary>
static class CharacterBaker
{
    /// <summary>
    /// Number of triangles at each level of detail, as a fraction of the full number. The first level is for close-ups, the last one for characters that are
    /// only a few dozen pixels high.
    /// </summary>
    static readonly float[] details = [1, 0.6f, 0.35f];

    static readonly Dictionary<string, Type> parts = typeof(Part).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Part))).ToDictionary(type => type.Name);

    /// <summary>Creates the model at all levels of detail.</summary>
    /// <param name="features">Face of the character, from the definition file of the portrait.</param>
    /// <param name="dress">Definition of another outfit. It replaces the clothes in <paramref name="definition"/>. Null for the usual clothes.</param>
    public static ModelBundle Bake(XElement definition, Skeleton skeleton, Portraits.Features features, XElement? dress = null)
    {
        var parameters = AttributeReader.SetProperties(new CharacterParameters(features), definition, "robe");
        if (dress is not null)
        {
            // In an outfit that all characters share, the color "robe" stands for each character's own color.
            var robe = definition.Attribute("robe")?.Value ?? "#5f8fb8";
            foreach (var color in dress.DescendantsAndSelf().Attributes().Where(static color => color.Value == "robe")) color.Value = robe;
            AttributeReader.SetProperties(parameters, dress);
        }
        foreach (var springBone in parameters.Loose.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)) skeleton.SetSoftness(springBone, definition);
        var bundle = new ModelBundle(isAnimated: true, parameters.Tall * BodyProportions.Scale);
        var levels = details.Select(detail => Build(definition, dress, parameters, skeleton, detail)).ToArray();
        // Remove swinging joints (spring bones) that move no surface, such as those of a cape that the character does not wear.
        skeleton.SpringBones.RemoveAll(springBone => !levels[0].Body.UsesJoint(springBone.Joint));
        var stature = new BodyProportions(parameters, skeleton);
        var bones = bundle.AddJoints(stature.Joints);
        bundle.AddSurface("Body", "Character_SB", BodyTexture.Paint(parameters),
            new() { ["_Diffuse_Scale"] = BodyTexture.Scale, ["_Tall"] = new Vector4(1.3f * BodyProportions.Scale * parameters.Tall) },
            bones, Finish(level => level.Body, new AmbientOcclusion([levels[^1].Body, levels[^1].Face])));
        // The texture contains 4 × 4 facial expressions. With this scale, the face shows only one of them. The game selects the expression with the texture
        // offset.
        bundle.AddSurface("Face", "Character_SB", FaceTexture.Paint(parameters, levels[0].FringeOutlines), new() { ["_Diffuse_Scale"] = new Vector4(0.25f, 0.25f, 0, 0) }, bones,
            Finish(level => level.Face));
        bundle.Add<Blink>("Root");
        bundle.Add<RestingSkirt>("Root");
        return bundle;

        (MeshVertex[], int[])[] Finish(Func<CharacterBuilder, MeshBuilder> surface, AmbientOcclusion? shelter = null)
            => [.. levels.Select(level => surface(level).Build(CharacterBuilder.LightAt, stature.Fit, shelter))];
    }

    static CharacterBuilder Build(XElement definition, XElement? dress, CharacterParameters parameters, Skeleton skeleton, float detail)
    {
        var character = new CharacterBuilder(parameters, skeleton, detail);
        new Skin().Build(character);
        foreach (var (part, element) in PartsOf(definition).Where(made => dress is null || made.Part.IsInEveryOutfit).Concat(dress is null ? [] : PartsOf(dress)))
        {
            SourceError.Locate(element, () => part.Build(character));
        }
        return character;
    }

    static IEnumerable<(Part Part, XElement Element)> PartsOf(XElement definition)
    {
        foreach (var element in definition.Elements())
        {
            if (!parts.TryGetValue(element.Name.LocalName, out var type)) throw new SourceError(element, $"There is no part <{element.Name}>.");
            yield return (AttributeReader.SetProperties((Part)Activator.CreateInstance(type)!, element), element);
        }
    }
}
