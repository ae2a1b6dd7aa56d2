using System.Text.RegularExpressions;
using System.Xml.Linq;
using Kelto.AssetMenu;
using RTE.BattleSceneEditor;

namespace Kelto.Editors;

/// <summary>Converts values of arena objects to the attributes of their XML elements. Attributes with default values are left out.</summary>
static partial class PageWords
{
    static readonly CustomCollider usualSolid = new();
    static readonly CameraData usualView = SceneObject.Unplaced("Usual").Add<CameraData>();

    public static Dictionary<string, string> Say(Transform place)
    {
        var words = new Dictionary<string, string>();
        Add(words, "at", place.LocalPosition, Vector3.Zero);
        Add(words, "angles", Turned(place.LocalAngles), Vector3.Zero);
        Add(words, "scale", place.LocalScale, Vector3.One);
        return words;
    }

    /// <summary>Returns the attributes of the ground's collider. A cylinder of the default size needs only the style "ground".</summary>
    public static Dictionary<string, string> SayGround(BattleCollider? ground)
    {
        var words = new Dictionary<string, string>();
        if (ground is CylinderBattleCollider round)
        {
            words["style"] = "ground";
            Add(words, "center", round.center, new Vector3(0, -0.75f, 0));
            Add(words, "radius", round.radius, 15f);
            Add(words, "height", round.height, 1.5f);
        }
        else if (ground is BoxBattleCollider box)
        {
            (words["layer"], words["with"]) = ("Ground", nameof(BoxBattleCollider));
            (words["center"], words["BoxBattleCollider.size"]) = (Values.Write(Round(box.center)), Values.Write(Round(box.size)));
        }
        return words;
    }

    public static Dictionary<string, string> Say(CustomCollider solid)
    {
        // Leave out values without effect: the size of the other collider type, and the event settings if there is no event.
        solid = solid.colliderType == ColliderType.Box ? solid with { radius = usualSolid.radius, height = usualSolid.height } : solid with { size = usualSolid.size };
        if (solid.eventType == BattleEventType.NULL) solid = solid with { eventTiming = usualSolid.eventTiming, utilityID = usualSolid.utilityID };
        return SayMembers(solid, usualSolid);
    }

    public static Dictionary<string, string> Say(CameraData view) => SayMembers(view, usualView);

    public static bool AreSame(Dictionary<string, string> a, Dictionary<string, string> b)
        => a.Count == b.Count && a.All(word => b.GetValueOrDefault(word.Key) == word.Value);

    /// <summary>Writes the changed attributes to the element. An existing attribute keeps its spelling, such as "event-type" or "eventType".</summary>
    public static void Write(XElement element, Dictionary<string, string> before, Dictionary<string, string> now)
    {
        foreach (var name in before.Keys.Union(now.Keys))
        {
            var value = now.GetValueOrDefault(name);
            if (value == before.GetValueOrDefault(name)) continue;
            var known = element.Attributes().FirstOrDefault(attribute => Spelling.Normalize(attribute.Name.LocalName) == Spelling.Normalize(name));
            element.SetAttributeValue(known?.Name ?? (char.IsLower(name[0]) ? InnerCapital().Replace(name, "-").ToLowerInvariant() : name), value);
        }
    }

    /// <summary>
    /// Returns the title from the comment at the start of the file: "碼頭" for "碼頭: the end of a landing stage …". Returns null if there is none.
    /// </summary>
    public static string? TitleOf(string page) => Heading().Match(page) is { Success: true } found ? found.Groups["title"].Value : null;

    static Dictionary<string, string> SayMembers(object thing, object usual)
    {
        var words = new Dictionary<string, string>();
        foreach (var member in AuthoredMember.Of(thing.GetType()))
            if (member is { Kind: MemberKind.Value, IsList: false }) Add(words, member.Name, member.Read(thing)!, member.Read(usual)!);
        return words;
    }

    static void Add(Dictionary<string, string> words, string name, object value, object usual)
    {
        var (said, expected) = (Values.Write(Tidy(name, value)), Values.Write(Tidy(name, usual)));
        if (said != expected) words[name] = said;
    }

    /// <summary>Rounds a number or a vector to 3 decimal places, which removes small calculation errors. Adding 0 changes -0 to 0.</summary>
    static object Tidy(string name, object value) => value switch
    {
        float number => Round(number),
        Vector3 turn when name == nameof(CameraData.CameraStartRotation) => Round(Turned(turn)),
        Vector3 vector => Round(vector),
        _ => value,
    };

    static float Round(float number) => MathF.Round(number, 3) + 0f;

    static Vector3 Round(Vector3 vector) => new(Round(vector.X), Round(vector.Y), Round(vector.Z));

    /// <summary>Converts angles to the range from -180 to 180 degrees, which is easier to read.</summary>
    static Vector3 Turned(Vector3 angles) => new(Turned(angles.X), Turned(angles.Y), Turned(angles.Z));

    static float Turned(float angle) => TransfromControlUIStruct.ExchangeAngleTo180(Angles.Wrap(angle));

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex InnerCapital();

    [GeneratedRegex(@"^\s*<!--\s*(?<title>[^:\s]+):")]
    private static partial Regex Heading();
}
