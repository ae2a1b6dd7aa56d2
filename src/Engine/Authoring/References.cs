namespace Engine;

/// <summary>Finds the objects that a scene or template speaks of.</summary>
static class References
{
    /// <summary>The nearest object of that name or path: below, else below one of those above, else anywhere in the file.</summary>
    public static SceneObject? Find(string path, SceneObject from, List<SceneObject> roots)
    {
        if (path == "this") return from;
        for (var at = from; at is not null; at = at.Parent)
            if (Nearest(path, [at]) is { } found) return found;
        return roots.Find(root => root.Name == path) ?? Nearest(path, roots);
    }

    /// <summary>What a member of that type refers to where it is given an object.</summary>
    public static object? Part(SceneObject source, Type type)
    {
        if (type == typeof(SceneObject)) return source;
        return type.IsInstanceOfType(source.Transform) ? source.Transform : source.Components.FirstOrDefault(type.IsInstanceOfType);
    }

    /// <summary>What a member refers to along a path from its object; a list refers to all children there.</summary>
    public static object[] Parts(SceneObject from, string path, AuthoredMember member)
    {
        if (from.Child(path) is not { } found) return [];
        var sources = member.IsList ? found.Transform.Children.Select(static child => child.Object) : [found];
        return [.. sources.Select(source => Part(source, member.ItemType)).OfType<object>()];
    }

    public static IEnumerable<string> PathsBelow(SceneObject above) => above.Transform.Children
        .SelectMany(child => PathsBelow(child.Object).Select(path => $"{child.Name}/{path}").Prepend(child.Name));

    static SceneObject? Nearest(string path, List<SceneObject> level)
    {
        while (level.Count > 0)
        {
            foreach (var candidate in level)
                if (candidate.Child(path) is { } found) return found;
            level = [.. level.SelectMany(static parent => parent.Transform.Children).Select(static child => child.Object)];
        }
        return null;
    }
}
