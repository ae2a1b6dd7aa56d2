namespace Engine;

/// <summary>Finds the objects to which names in a scene or template refer.</summary>
static class References
{
    /// <summary>
    /// Returns the nearest object with this name or path; null if there is none. Searches the children first, then the children of each parent, then the whole
    /// file.
    /// </summary>
    public static SceneObject? Find(string path, SceneObject from, List<SceneObject> roots)
    {
        if (path == "this") return from;
        for (var current = from; current is not null; current = current.Parent)
            if (Nearest(path, [current]) is { } found) return found;
        return roots.Find(root => root.Name == path) ?? Nearest(path, roots);
    }

    /// <summary>
    /// Returns the value for a member if content names an object for it. Depending on the type of the member, this is the object itself, its transform or one
    /// of its components. Null if the object has no such component.
    /// </summary>
    public static object? GetPart(SceneObject source, Type type)
    {
        if (type == typeof(SceneObject)) return source;
        return type.IsInstanceOfType(source.Transform) ? source.Transform : source.Components.FirstOrDefault(type.IsInstanceOfType);
    }

    /// <summary>
    /// Returns the values for a member that refers to a child by its path. If the member is a list, it receives one value for each child of the object at that
    /// path.
    /// </summary>
    public static object[] GetParts(SceneObject from, string path, AuthoredMember member)
    {
        if (from.Child(path) is not { } found) return [];
        var sources = member.IsList ? found.Transform.Children.Select(static child => child.Object) : [found];
        return [.. sources.Select(source => GetPart(source, member.ItemType)).OfType<object>()];
    }

    public static IEnumerable<string> GetPaths(SceneObject above) => above.Transform.Children
        .SelectMany(child => GetPaths(child.Object).Select(path => $"{child.Name}/{path}").Prepend(child.Name));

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
