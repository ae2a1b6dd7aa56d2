namespace Engine;

/// <summary>Values and styles that all screens share. A value is written as "$name". A style is a group of attributes, used by <c>style="name"</c>.</summary>
sealed class Look
{
    readonly Dictionary<string, string> values = [];
    readonly Dictionary<string, Element> styles = [];

    public Look(Element? source)
    {
        foreach (var part in source?.Children ?? [])
        {
            if (part.Name == "Values")
                foreach (var setting in part.Settings) values[setting.Name] = setting.Value;
            else if (part.Name == "Style" && part.Take("name") is { } name) styles[name] = part;
            else Problems.Add(new Problem(part.SourceLine, "This element is not allowed here. Use <Values …> or <Style name=\"…\" …>."));
        }
        foreach (var style in styles.Values) Apply(style, Problems);
    }

    public List<Problem> Problems { get; } = [];

    /// <summary>
    /// Replaces the shared values ("$name") and styles of an element by the attributes that they stand for. Its own attributes override those of its styles,
    /// and later styles override earlier ones.
    /// </summary>
    public void Apply(Element element, List<Problem> problems)
    {
        // Write a setting only if its value changes. This method also runs for the shared styles, which several threads read at the same time. Their values are
        // already replaced, so they are not written again.
        for (var i = 0; i < element.Settings.Count; i++)
            if (Value(element.Settings[i], problems) is var value && value != element.Settings[i].Value)
                element.Settings[i] = element.Settings[i] with { Value = value };

        if (element.Take("style") is not { } names) return;
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Reverse())
        {
            if (!styles.TryGetValue(name, out var style))
            {
                problems.Add(new Problem(element.SourceLine, $"There is no style \"{name}\"{Spelling.Hint(name, styles.Keys)}."));
                continue;
            }
            Apply(style, problems);
            foreach (var setting in style.Settings) element.SetDefault(setting);
        }
    }

    string Value(Setting setting, List<Problem> problems)
    {
        if (!setting.Value.StartsWith('$') || setting.Value.Contains(' ')) return setting.Value;
        var name = setting.Value[1..];
        if (values.TryGetValue(name, out var value)) return value;
        problems.Add(new Problem(setting.SourceLine, $"There is no value \"${name}\"{Spelling.Hint(setting.Value, values.Keys.Select(static key => "$" + key))}."));
        return "";
    }
}
