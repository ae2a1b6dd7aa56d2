using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker.Figures;

namespace Baker.Portraits;

/// <summary>What is written of somebody: her measures, her face, her colours, and what each group of her drawing consists of.</summary>
sealed partial class PortraitPage
{
    static readonly Dictionary<string, Type> kinds = typeof(Mark).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Mark)) && !type.IsAbstract).ToDictionary(static type => type.Name);

    static readonly string[] groups = ["Pattern", "HairBack", "Back", "Behind", "Legs", "Body", "FreeArm", "Weapon", "Arm", "Shoulders", "Head", "HairFront"];

    /// <param name="pages">Hers, after those on which it builds. What is said last counts.</param>
    public PortraitPage(IEnumerable<XElement> pages)
    {
        foreach (var page in pages)
        {
            Page.Fill(this, page, "like");
            foreach (var element in page.Elements())
                if (element.Name == "Face") Page.Fill(Features, element);
                else if (element.Name == "Sleeves") Page.Fill(Sleeves, element);
                else if (element.Name == "Colors")
                    foreach (var color in element.Attributes()) Colors[color.Name.LocalName] = Page.Read<Lacquer>(color);
                else if (element.Name == "Thing") Things[element.Attribute("name")?.Value ?? ""] = [.. element.Elements().Select(Read)];
                else if (!groups.Contains(element.Name.LocalName)) throw new PageError(element, $"There is no group <{element.Name}>{Spelling.Hint(element.Name.LocalName, groups)}");
                else
                {
                    var (group, marks) = (Capital().Replace(element.Name.LocalName, "-$0").TrimStart('-').ToLowerInvariant(), element.Elements().Select(Read).ToArray());
                    if (element.Attribute("moods") is null) Groups[group] = marks;
                    else
                        foreach (var mood in element.Attribute("moods")!.Value.Split(' ')) Gestures[(mood, group)] = marks;
                }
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
    public float[] Head { get; set; } = [0, 0];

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

    static Mark Read(XElement element)
    {
        if (!kinds.TryGetValue(element.Name.LocalName, out var kind)) throw new PageError(element, $"There is no mark <{element.Name}>{Spelling.Hint(element.Name.LocalName, kinds.Keys)}");
        var mark = Page.Fill((Mark)Activator.CreateInstance(kind)!, element);
        (mark.Element, mark.Inner) = (element, [.. element.Elements().Select(Read)]);
        return mark;
    }

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
