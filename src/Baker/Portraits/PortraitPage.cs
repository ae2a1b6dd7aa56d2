using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker.Models;

namespace Baker.Portraits;

/// <summary>The parsed definition file of a portrait. Its properties with a setter are the attributes of the root element.</summary>
sealed partial class PortraitPage
{
    static readonly Dictionary<string, Type> elementTypes = typeof(Mark).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Mark)) && !type.IsAbstract).ToDictionary(static type => type.Name);

    static readonly string[] groups = ["Pattern", "HairBack", "Back", "Behind", "Legs", "Body", "FreeArm", "Weapon", "Arm", "Shoulders", "Head", "HairFront"];

    /// <summary>Mood of the face and the arms during an ultimate, which is a character's strongest attack.</summary>
    public const string Battle = "battle";

    /// <summary>
    /// Valid values of the attribute "moods". Besides the moods of the face, these are: the same moods with "ease_", for a character who talks without a
    /// weapon; "ease" for all of those at once; "rest" for another posture; and "battle" for the character's strongest attack (ultimate).
    /// </summary>
    static readonly string[] moods = [.. FacialExpression.All.Keys, .. FacialExpression.All.Keys.Select(static mood => "ease_" + mood), "ease", "rest", Battle];

    /// <summary>Names of the colors that are drawn as metal, with reflections.</summary>
    static readonly string[] metals = ["steel", "iron", "plate"];

    /// <summary>Names of the colors that are drawn as polished leather, with highlights.</summary>
    static readonly string[] leathers = ["leather", "boots", "glove"];

    /// <summary>Reads the definition file of a portrait.</summary>
    /// <param name="pages">
    /// Root elements of the files that this file builds on, and then of the file itself. Values in later files override those in earlier ones.
    /// </param>
    public PortraitPage(IEnumerable<XElement> pages)
    {
        foreach (var page in pages)
        {
            AttributeReader.SetProperties(this, page, "like");
            foreach (var element in page.Elements()) Read(element);
        }
        Colors["skin"] = Features.Skin.WithoutHighlight;
    }

    public string Name { get; set; } = "";

    /// <summary>Age and occupation of the character. Becomes the description in the SVG file.</summary>
    public string About { get; set; } = "";

    /// <summary>Size of the character compared to others; 1 is average.</summary>
    public double Tall { get; set; } = 1;

    /// <summary>Tilt of the head toward the left side of the drawing, in degrees.</summary>
    public double Bearing { get; set; } = 4;

    /// <summary>Shift of the head from its usual position, in drawing units.</summary>
    public V Head { get; set; }

    /// <summary>
    /// How the chest differs from an upright posture: x moves it toward the right side of the drawing, y lowers its right side. A value of 1 is about 2 drawing
    /// units.
    /// </summary>
    public V Chest { get; set; }

    /// <summary>
    /// How the hips differ from an upright posture: x moves them toward the right side of the drawing, y lowers their right side. A value of 1 is about 2
    /// drawing units.
    /// </summary>
    public V Hips { get; set; }

    /// <summary>Width of the shoulders (x) and of the hips (y) compared to other characters; 1 is average.</summary>
    public V Build { get; set; } = new(1, 1);

    /// <summary>How far the body above the hips leans toward the left side of the drawing, in degrees.</summary>
    public double Lean { get; set; }

    public Posture Posture => new(Chest, Hips, Build, Lean);

    /// <summary>Color of the cloth pattern. Empty to use the color in the pattern itself.</summary>
    public string Print { get; set; } = "";

    /// <summary>Additional height above the head in all sprites, for a hat or hair ornament, in drawing units.</summary>
    public double Above { get; set; }

    public Features Features { get; } = new();

    public Dictionary<string, MaterialColors> Colors { get; } = new() { ["ink"] = MaterialColors.Ink, ["gold"] = MaterialColors.Gold };

    public Sleeves Sleeves { get; } = new();

    /// <summary>Drawing elements of each group. The keys are the IDs of the groups, such as "free-arm".</summary>
    public Dictionary<string, Mark[]> Groups { get; } = [];

    /// <summary>Drawing elements that the portrait can use several times, by name. Each <see cref="Copy"/> element draws them once.</summary>
    public Dictionary<string, Mark[]> Things { get; } = [];

    /// <summary>Drawing elements for single moods. While the character is in the mood, they replace the elements of the group.</summary>
    public Dictionary<(string Mood, string Group), Mark[]> Gestures { get; } = [];

    void Read(XElement element)
    {
        switch (element.Name.LocalName)
        {
            case "Face": AttributeReader.SetProperties(Features, element); break;
            case "Sleeves": AttributeReader.SetProperties(Sleeves, element); break;
            case "Colors":
                foreach (var color in element.Attributes())
                {
                    var name = color.Name.LocalName;
                    Colors[name] = AttributeReader.Read<MaterialColors>(color) with { IsMetal = metals.Contains(name), IsLeather = leathers.Contains(name) };
                }
                break;
            case "Thing": Things[element.Attribute("name")?.Value ?? throw new SourceError(element, "A <Thing> needs the attribute \"name\".")] = ReadMarks(element); break;
            default: ReadGroup(element); break;
        }
    }

    void ReadGroup(XElement element)
    {
        if (!groups.Contains(element.Name.LocalName)) throw new SourceError(element, $"There is no group <{element.Name}>{Spelling.Hint(element.Name.LocalName, groups)}.");
        if (element.Attributes().FirstOrDefault(static attribute => attribute.Name != "moods") is { } other) throw new SourceError(element, $"<{element.Name}> has no attribute \"{other.Name}\".");
        var (group, marks) = (Capital().Replace(element.Name.LocalName, "-$0").TrimStart('-').ToLowerInvariant(), ReadMarks(element));
        if (element.Attribute("moods")?.Value.Split(' ') is not { } shown) Groups[group] = marks;
        else if (shown.Except(moods).FirstOrDefault() is { } unknown) throw new SourceError(element, $"There is no mood \"{unknown}\"{Spelling.Hint(unknown, moods)}.");
        else
            foreach (var mood in shown) Gestures[(mood, group)] = marks;
    }

    static Mark[] ReadMarks(XElement element) => [.. element.Elements().Select(ReadMark)];

    static Mark ReadMark(XElement element)
    {
        if (!elementTypes.TryGetValue(element.Name.LocalName, out var kind))
            throw new SourceError(element, $"There is no drawing element <{element.Name}>{Spelling.Hint(element.Name.LocalName, elementTypes.Keys)}.");
        var mark = AttributeReader.SetProperties((Mark)Activator.CreateInstance(kind)!, element);
        (mark.Element, mark.Children) = (element, ReadMarks(element));
        return mark;
    }

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
