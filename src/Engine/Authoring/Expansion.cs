using System.Globalization;

namespace Engine;

/// <summary>Replaces styles, repetitions and other templates in a scene or template by their content. The result does not depend on other files.</summary>
/// <param name="names">Names of the current file (last) and of the files that contain it.</param>
sealed class Expansion(Look look, Func<string, Element?> findTemplate, List<Problem> problems, params string[] names)
{
    public Element Expand(Element source)
    {
        var root = ExpandOne(source.Copy());
        // Give the root object the name of this file. If the template is based on another one, the object would otherwise have the name of that template.
        if (source["name"] is null) root.Set(new Setting("name", names[^1], source.SourceLine));
        return root;
    }

    IEnumerable<Element> ExpandEach(Element element)
    {
        if (element.Take("each") is not { } values) return [ExpandOne(element)];
        return Repetitions(values).Select(value => ExpandOne(element.Copy(text => text.Replace("{}", value))));
    }

    Element ExpandOne(Element element)
    {
        look.Apply(element, problems);
        if (element.Name == "Use") element = InsertTemplate(element);
        else ExpandChildren(element);
        return CreatePathParents(element);
    }

    void ExpandChildren(Element element)
    {
        var expanded = element.Children.SelectMany(ExpandEach).ToList();
        element.Children.Clear();
        element.Children.AddRange(expanded);
    }

    /// <summary>Returns the template that an element uses, with the changes that the element makes to it.</summary>
    Element InsertTemplate(Element use)
    {
        var name = use.Take("template") ?? "";
        if (names.Contains(name)) problems.Add(new Problem(use.SourceLine, $"The template \"{name}\" contains itself."));
        else if (findTemplate(name) is not { } source) problems.Add(new Problem(use.SourceLine, $"There is no template \"{name}\"."));
        else
        {
            // Errors inside the used template are reported when that file itself is baked.
            var template = new Expansion(look, findTemplate, [], [.. names, name]).Expand(source);
            if (use["id"] is not null) template.Take("name");
            ApplyChanges(template, use);
            return template;
        }
        return new Element("Object", use.SourceLine);
    }

    void ApplyChanges(Element element, Element changes)
    {
        foreach (var setting in changes.Settings)
        {
            // "Icon.sprite" is the sprite of the child "Icon". If the element has a component with this name, it is a member of the component instead.
            var dot = setting.Name.IndexOf('.');
            var child = dot < 0 || element.ComponentNames.Contains(setting.Name[..dot]) ? null : element.Child(setting.Name[..dot]);
            if (child is null) element.Set(setting);
            else child.Set(setting with { Name = setting.Name[(dot + 1)..] });
        }
        if (changes.Text != "") element.Text = changes.Text;
        foreach (var child in changes.Children)
        {
            if (child.Name != "Change")
            {
                element.Children.AddRange(ExpandEach(child));
                continue;
            }
            look.Apply(child, problems);
            var path = child.Take("child") ?? "";
            if (element.Child(path) is { } target) ApplyChanges(target, child);
            else problems.Add(new Problem(child.SourceLine, $"{element.ObjectName} has no child \"{path}\"{Spelling.Hint(path, element.Paths())}."));
        }
    }

    /// <summary>
    /// Creates parent objects for a name with a path: "ButtonBack/Button" creates a button in an object "ButtonBack". The position applies to the parent, and
    /// the button fills it.
    /// </summary>
    static Element CreatePathParents(Element element)
    {
        if (element["name"] is not { } path || path.LastIndexOf('/') is var slash && slash < 0) return element;
        var parent = new Element("Object", element.SourceLine);
        parent.Set(new Setting("name", path[..slash], element.SourceLine));
        foreach (var setting in element.Settings.FindAll(setting => Placement.IsPlacement(setting.Name)))
        {
            element.Take(setting.Name);
            parent.Set(setting);
        }
        element.Set(new Setting("name", path[(slash + 1)..], element.SourceLine));
        parent.Children.Add(element);
        return CreatePathParents(parent);
    }

    /// <summary>Returns the values of a list such as "a, b, c" or a range such as "1..5".</summary>
    public static IEnumerable<string> Repetitions(string values)
    {
        var ends = values.Split("..");
        if (ends.Length == 2 && int.TryParse(ends[0], out var first) && int.TryParse(ends[1], out var last))
            return Enumerable.Range(first, last - first + 1).Select(number => number.ToString(CultureInfo.InvariantCulture));
        return values.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }
}
