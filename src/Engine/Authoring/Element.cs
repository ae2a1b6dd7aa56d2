using System.Text;
using System.Xml;

namespace Engine;

/// <summary>An XML element of a scene or template.</summary>
sealed class Element(string name, SourceLine source)
{
    public string Name => name;

    public SourceLine SourceLine => source;

    public List<Setting> Settings { get; private init; } = [];

    public List<Element> Children { get; private init; } = [];

    public string Text { get; set; } = "";

    /// <summary>Name of the scene object that is created from this element.</summary>
    public string ObjectName => this["name"] ?? this["id"]?.Split(' ')[0] ?? name[(name.LastIndexOf('.') + 1)..];

    public string[] ComponentNames => $"{(name == "Object" ? "" : name)} {this["with"]}".Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public string? this[string setting]
    {
        get
        {
            foreach (var attribute in Settings)
                if (attribute.Name == setting) return attribute.Value;
            return null;
        }
    }

    /// <summary>Adds an attribute unless the element already has it.</summary>
    public void SetDefault(Setting setting)
    {
        if (!Settings.Exists(setting.IsSameAs)) Settings.Add(setting);
    }

    public void Set(Setting setting)
    {
        Settings.RemoveAll(setting.IsSameAs);
        Settings.Add(setting);
    }

    public void Rename(string setting, string newName)
    {
        for (var i = 0; i < Settings.Count; i++)
            if (Settings[i].Name == setting) Settings[i] = Settings[i] with { Name = newName };
    }

    public string? Take(string setting)
    {
        var value = this[setting];
        Settings.RemoveAll(attribute => attribute.Name == setting);
        return value;
    }

    /// <summary>Returns a child by its object name, or by a path such as "A/B". Null if it does not exist.</summary>
    public Element? Child(string path)
    {
        var slash = path.IndexOf('/');
        if (slash >= 0) return Child(path[..slash])?.Child(path[(slash + 1)..]);
        return Children.Find(child => child.ObjectName == path);
    }

    public IEnumerable<string> Paths()
        => Children.SelectMany(child => child.Paths().Select(path => $"{child.ObjectName}/{path}").Prepend(child.ObjectName));

    /// <summary>Returns a copy with all children.</summary>
    /// <param name="change">Changes each text and attribute value; null to keep them.</param>
    public Element Copy(Func<string, string>? change = null) => new(name, source)
    {
        Settings = Settings.ConvertAll(setting => change is null ? setting : setting with { Value = change(setting.Value) }),
        Children = Children.ConvertAll(child => child.Copy(change)),
        Text = change is null ? Text : change(Text),
    };

    /// <exception cref="ContentException">The text is not valid XML.</exception>
    public static Element Parse(string text, string file)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings { IgnoreComments = true });
            reader.MoveToContent();
            return Read(reader, file);
        }
        catch (XmlException exception)
        {
            throw new ContentException($"{new SourceLine(file, exception.LineNumber)}: {exception.Message}");
        }
    }

    public void Write(XmlWriter writer)
    {
        writer.WriteStartElement(name);
        foreach (var setting in Settings) writer.WriteAttributeString(setting.Name, setting.Value);
        if (Text != "") writer.WriteString(Text);
        foreach (var child in Children) child.Write(writer);
        writer.WriteEndElement();
    }

    static Element Read(XmlReader reader, string file)
    {
        var lines = (IXmlLineInfo)reader;
        var element = new Element(reader.Name, new SourceLine(file, lines.LineNumber));
        while (reader.MoveToNextAttribute())
            element.Settings.Add(new Setting(reader.Name, reader.Value, new SourceLine(file, lines.LineNumber)));
        reader.MoveToElement();
        if (reader.IsEmptyElement) return element;

        var text = new StringBuilder();
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType == XmlNodeType.Element) element.Children.Add(Read(reader, file));
            else text.Append(reader.Value);
        }
        // Removes the indentation of the file, but keeps the line breaks.
        element.Text = string.Join('\n', text.ToString().Trim().Split('\n', StringSplitOptions.TrimEntries));
        return element;
    }
}

/// <summary>An attribute of an element.</summary>
readonly record struct Setting(string Name, string Value, SourceLine SourceLine)
{
    public bool IsSameAs(Setting other) => Spelling.Normalize(Name) == Spelling.Normalize(other.Name);
}
