using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker.Models;

namespace Baker.Portraits;

/// <summary>What is written of somebody: her measures, her face, her colours, and what each group of her drawing consists of.</summary>
sealed partial class PortraitPage
{
    static readonly Dictionary<string, Type> kinds = typeof(Mark).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Mark)) && !type.IsAbstract).ToDictionary(static type => type.Name);

    static readonly string[] groups = ["Pattern", "HairBack", "Back", "Behind", "Legs", "Body", "FreeArm", "Weapon", "Arm", "Shoulders", "Head", "HairFront"];

    /// <summary>The mood in which the picture of her ultimate shows her.</summary>
    public const string Battle = "battle";

    /// <summary>Those of her face, each once more for when she talks and has put her weapon away, "ease" for whatever she feels then, another way to stand, and how she strikes.</summary>
    static readonly string[] moods = [.. Mood.All.Keys, .. Mood.All.Keys.Select(static mood => "ease_" + mood), "ease", "rest", Battle];

    /// <summary>Colours on which light lies in bands, as on gold, and those that are polished by use.</summary>
    static readonly string[] metals = ["steel", "iron", "plate"], leathers = ["leather", "boots", "glove"];

    /// <param name="pages">Hers, after those on which it builds. What is said last counts.</param>
    public PortraitPage(IEnumerable<XElement> pages)
    {
        foreach (var page in pages)
        {
            AttributeReader.SetProperties(this, page, "like");
            foreach (var element in page.Elements()) Read(element);
        }
        Colors["skin"] = Features.Skin.Dull;
    }

    public string Name { get; set; } = "";

    /// <summary>How old she is, and what she does.</summary>
    public string About { get; set; } = "";

    /// <summary>How large she is beside the others.</summary>
    public double Tall { get; set; } = 1;

    /// <summary>How far her head leans to the left, and how far it is moved from its usual place.</summary>
    public double Bearing { get; set; } = 4;
    public V Head { get; set; }

    /// <summary>How far her chest and her hips are moved to the right, and how much lower their right side is.</summary>
    public V Chest { get; set; }
    public V Hips { get; set; }

    /// <summary>How broad her shoulders and her hips are beside those of others.</summary>
    public V Build { get; set; } = new(1, 1);

    /// <summary>How many degrees she leans to the left from her hips.</summary>
    public double Lean { get; set; }

    public Stance Stance => new(Chest, Hips, Build, Lean);

    /// <summary>The colour of the pattern on her cloth, where the pattern's own doesn't go with it.</summary>
    public string Print { get; set; } = "";

    /// <summary>How far a hat or what is in her hair rises over the pictures that others fit into.</summary>
    public double Above { get; set; }

    public Features Features { get; } = new();

    public Dictionary<string, Lacquer> Colors { get; } = new() { ["ink"] = Lacquer.Ink, ["gold"] = Lacquer.Gold };

    public Sleeves Sleeves { get; } = new();

    /// <summary>By the names of the drawing, such as "free-arm".</summary>
    public Dictionary<string, Mark[]> Groups { get; } = [];

    /// <summary>What several pages show, by its name.</summary>
    public Dictionary<string, Mark[]> Things { get; } = [];

    /// <summary>What takes the place of a group in a mood.</summary>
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
                    Colors[name] = AttributeReader.Read<Lacquer>(color) with { IsMetal = metals.Contains(name), IsLeather = leathers.Contains(name) };
                }
                break;
            case "Thing": Things[element.Attribute("name")?.Value ?? throw new DefinitionError(element, "<Thing> needs \"name\"")] = ReadMarks(element); break;
            default: ReadGroup(element); break;
        }
    }

    void ReadGroup(XElement element)
    {
        if (!groups.Contains(element.Name.LocalName)) throw new DefinitionError(element, $"There is no group <{element.Name}>{Spelling.Hint(element.Name.LocalName, groups)}");
        if (element.Attributes().FirstOrDefault(static attribute => attribute.Name != "moods") is { } other) throw new DefinitionError(element, $"<{element.Name}> has no \"{other.Name}\"");
        var (group, marks) = (Capital().Replace(element.Name.LocalName, "-$0").TrimStart('-').ToLowerInvariant(), ReadMarks(element));
        if (element.Attribute("moods")?.Value.Split(' ') is not { } shown) Groups[group] = marks;
        else if (shown.Except(moods).FirstOrDefault() is { } unknown) throw new DefinitionError(element, $"There is no mood \"{unknown}\"{Spelling.Hint(unknown, moods)}");
        else
            foreach (var mood in shown) Gestures[(mood, group)] = marks;
    }

    static Mark[] ReadMarks(XElement element) => [.. element.Elements().Select(ReadMark)];

    static Mark ReadMark(XElement element)
    {
        if (!kinds.TryGetValue(element.Name.LocalName, out var kind)) throw new DefinitionError(element, $"There is no mark <{element.Name}>{Spelling.Hint(element.Name.LocalName, kinds.Keys)}");
        var mark = AttributeReader.SetProperties((Mark)Activator.CreateInstance(kind)!, element);
        (mark.Element, mark.Inner) = (element, ReadMarks(element));
        return mark;
    }

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
