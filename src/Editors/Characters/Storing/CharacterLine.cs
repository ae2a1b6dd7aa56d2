using System.Globalization;
using System.Xml.Linq;

namespace RTE.CharacterEditor;

/// <summary>
/// Entry of one skin in the XML files of content/characters. The entry of a companion contains the values of the first skin.
/// For each other skin, it has a <c>Look</c> element with the values that differ.
/// </summary>
public sealed class CharacterLine
{
    /// <summary>Folder with the models of all companions, one for each dress.</summary>
    public const string FigureFolder = "aa/Models/units";

    const string Heroines = "characters/heroines.xml", Foes = "characters/foes.xml", Softness = "loose";

    readonly SourceText file;
    readonly XDocument page;
    readonly XElement person;
    readonly string body;
    XElement? said;
    string key;

    CharacterLine(SourceText file, XDocument page, XElement person, XElement? said, string key, string body)
        => (this.file, this.page, this.person, this.said, this.key, this.body) = (file, page, person, said, key, body);

    /// <summary>Name of the animator and the route that only this skin uses: "luo-hanting", or "luo-hanting_02" for another skin.</summary>
    public string OwnName => Skin == "01" ? Figure : $"{Figure}_{Skin}";

    /// <summary>Name of the dormitory animator that only this character uses.</summary>
    public string HomeName => Figure + "_home";

    public string Figure => person.Attribute("figure")!.Value;

    public bool IsFoe => person.Name.LocalName == "Foe";

    /// <summary>True if this is the character's own entry, false if it is a <c>Look</c> element inside it.</summary>
    public bool IsFirst => said == person;

    /// <summary>True if this is an additional skin. Its entry can be deleted without deleting the character.</summary>
    public bool IsFurther => said is not null && (IsFoe ? Skin != "01" : !IsFirst);

    /// <summary>The XML file and its new text.</summary>
    public (SourceText File, string? Text) Change => (file, XmlText.Write(file.Text, page));

    string Skin => key[(key.LastIndexOf('_') + 1)..];

    /// <summary>Returns the models of companions that have no entry in the list of characters yet. Each gets the next free number.</summary>
    public static KnownLook[] FindNewcomers()
    {
        var lines = SourceText.Open(Heroines) is { } file ? XmlText.Read(file.Text).Root!.Elements().ToArray() : [];
        var next = lines.Select(static line => (int)line.Attribute("number")!).DefaultIfEmpty().Max() + 1;
        var figures = RunTimeEditor.GetFileNames(FigureFolder, FileExtension.Prefab, SearchScope.TopOnly, withExtension: false) ?? [];
        return [.. figures.Where(figure => !figure.Contains('_') && !Array.Exists(lines, line => line.Attribute("figure")?.Value == figure))
            .Select((figure, place) => new KnownLook($"C_01_{next + place:00000}_01", figure, "", "") { NewFigure = figure })];
    }

    public static CharacterLine Begin(KnownLook newcomer)
    {
        var file = SourceText.Open(Heroines)!;
        var page = XmlText.Read(file.Text);
        var person = new XElement("Heroine", new XAttribute("number", int.Parse(newcomer.Key.Split('_')[2], CultureInfo.InvariantCulture)), new XAttribute("figure", newcomer.NewFigure!));
        page.Root!.Add(person);
        return new CharacterLine(file, page, person, person, newcomer.Key, newcomer.NewFigure!);
    }

    /// <summary>Returns the entry of a skin; null if the character has none.</summary>
    /// <param name="figure">Name of the model for this skin. A new <c>Look</c> element contains it if it differs from the model of the first skin.</param>
    public static CharacterLine? Find(string key, string figure)
    {
        var isFoe = KnownLook.IsFoeKey(key);
        if (SourceText.Open(isFoe ? Foes : Heroines) is not { } file) return null;
        var page = XmlText.Read(file.Text);
        var person = isFoe
            ? page.Root!.Elements().FirstOrDefault(line => line.Attribute("key")?.Value == key)
            : page.Root!.Elements().FirstOrDefault(line => line.Attribute("number") is { } number && key.Split('_')[2] == $"{(int)number:00000}");
        if (person is null) return null;
        var look = isFoe || key.StartsWith("C_01_", StringComparison.Ordinal) && key.EndsWith("_01", StringComparison.Ordinal) ? person
            : person.Elements().FirstOrDefault(line => line.Attribute("key")?.Value == key);
        return new CharacterLine(file, page, person, look, key, figure);
    }

    /// <summary>Returns a value of this skin, or that of the character's first skin if this one has none.</summary>
    public string? Get(string name) => (said?.Attribute(name) ?? person.Attribute(name))?.Value;

    /// <summary>Returns the value that <see cref="Set"/> replaces; null if there is none.</summary>
    public string? GetOwn(string name) => (IsOfPerson(name) ? person : said)?.Attribute(name)?.Value;

    /// <summary>Returns the softness of hair and clothes that only this skin has, by the name of the joint. Each entry has the form "Tail 0.4".</summary>
    public Dictionary<string, string> GetSoftness()
        => (GetOwn(Softness) ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).ToDictionary(static entry => entry.Split(' ')[0]);

    public void SetSoftness(Dictionary<string, string> entries) => Set(Softness, string.Join(", ", entries.Values));

    public void Set(string name, string? value)
    {
        var line = IsOfPerson(name) ? person : said ??= AddLook();
        if (name == "fights" && IsFirst) KeepFightingTypes();
        line.SetAttributeValue(name, value);
    }

    /// <summary>
    /// Resets a value by removing it from the entry. If the skin would then inherit another value from the first skin, this writes the default value instead.
    /// </summary>
    /// <param name="usual">The default value.</param>
    public void Reset(string name, string usual)
    {
        Set(name, null);
        if (Get(name) is not null) Set(name, usual);
    }

    /// <summary>Returns true if another entry of the XML file uses the same animator or route.</summary>
    public bool IsShared(string attribute, string name)
        => page.Descendants().Any(line => line != (IsOfPerson(attribute) ? person : said) && line.Attribute(attribute)?.Value == name);

    /// <summary>Copies the entry for a new skin. All further changes apply to the copy.</summary>
    public void CopyAs(string newKey)
    {
        var before = said;
        key = newKey;
        if (IsFoe)
        {
            said = new XElement(before!);
            before!.AddAfterSelf(said);
            said.SetAttributeValue("key", newKey);
            return;
        }
        said = AddLook();
        // The new skin inherits all values of the first one but this.
        if (before == person) said.SetAttributeValue(Softness, person.Attribute(Softness)?.Value);
        if (before is null || before == person) return;
        foreach (var attribute in before.Attributes().Where(static attribute => attribute.Name != "key"))
            said.SetAttributeValue(attribute.Name, attribute.Value);
    }

    public void Remove() => said!.Remove();

    /// <summary>
    /// Writes the current fighting type into each skin that has an animator or a route of its own, but no fighting type. These skins then keep it, even if the
    /// first skin gets another fighting type.
    /// </summary>
    void KeepFightingTypes()
    {
        foreach (var look in person.Elements("Look").Where(static look => look.Attribute("fights") is null && (look.Attribute("animator") ?? look.Attribute("route")) is not null))
            look.SetAttributeValue("fights", person.Attribute("fights")?.Value);
    }

    /// <summary>Returns true for dormitory values, which are the same in all skins of a character.</summary>
    static bool IsOfPerson(string attribute) => attribute is "home" or "personality";

    XElement AddLook()
    {
        var look = new XElement("Look", new XAttribute("key", key));
        if (body != Figure) look.SetAttributeValue("figure", body);
        person.Add(look);
        return look;
    }
}
