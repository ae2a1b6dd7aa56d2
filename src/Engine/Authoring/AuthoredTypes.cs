namespace Engine;

/// <summary>
/// Finds types by the names that content files use: components of the engine, the game and the tools, and the settings objects that belong to components.
/// </summary>
static class AuthoredTypes
{
    static readonly Lock gate = new();
    static ILookup<string, Type>? byName;
    static int loadedCount = 1;
    static int collectedCount;

    static AuthoredTypes() => AppDomain.CurrentDomain.AssemblyLoad += (_, _) => Interlocked.Increment(ref loadedCount);

    /// <summary>
    /// Returns a component or settings type by its name. If several types have the name, it must include the outer type or namespace, as in "Battle.Slot".
    /// </summary>
    /// <returns>Null if there is no such type or more than one. <paramref name="problem"/> then tells the reason.</returns>
    public static Type? Find(string name, Type kind, out string problem)
    {
        var types = All();
        var matches = types[name[(name.LastIndexOf('.') + 1)..]].Where(type => type.IsSubclassOf(kind) && IsCalled(type, name)).ToList();
        problem = matches.Count switch
        {
            0 => $"There is no {(kind == typeof(Component) ? "component" : kind.Name)} \"{name}\""
                + $"{Spelling.Hint(name, types.SelectMany(group => group).Where(type => type.IsSubclassOf(kind)).Select(type => type.Name))}.",
            1 => "",
            _ => $"\"{name}\" can mean {string.Join(" or ", matches.Select(FullName))}. Write the outer type or the namespace before it.",
        };
        return matches.Count == 1 ? matches[0] : null;
    }

    /// <summary>Returns all types with the members and methods that content can use.</summary>
    public static IEnumerable<string> Describe()
    {
        var types = new HashSet<Type>(All().SelectMany(static group => group));
        var waiting = new Queue<Type>(types);
        while (waiting.TryDequeue(out var type))
        {
            yield return $"{type} {type.BaseType} {string.Join<Type>(' ', type.GetInterfaces())}";
            if (type.IsEnum) yield return string.Join(' ', Enum.GetNames(type));
            foreach (var member in AuthoredMember.Of(type))
            {
                yield return $"{type} {member.Name} {member.Type} {member.Path} {member.IsOptional} {member.IsInnerText}";
                if (types.Add(member.ItemType)) waiting.Enqueue(member.ItemType);
            }
            if (All()[type.Name].Contains(type) && type.GetConstructor([]) is not null) yield return $"{type} needs {string.Join(' ', FindNeeded(type))}";
            if (type.IsSubclassOf(typeof(Component)))
                foreach (var method in BoundCall.Methods(type)) yield return $"{type} {method}";
        }
        for (var i = 0; i < 32; i++) yield return Layers.Name(i);
    }

    /// <summary>Returns the members that each screen must set, because they have no default value.</summary>
    static IEnumerable<string> FindNeeded(Type type)
    {
        var target = Activator.CreateInstance(type)!;
        return AuthoredMember.Of(type).Where(member => !member.IsOptional && member.IsEmpty(target)).Select(static member => member.Name);
    }

    static ILookup<string, Type> All()
    {
        lock (gate)
        {
            // Reading the types of an assembly may load another one. Repeat until there are no new ones.
            while (byName is null || collectedCount != loadedCount)
            {
                collectedCount = loadedCount;
                byName = Collect();
            }
            return byName;
        }
    }

    static ILookup<string, Type> Collect()
    {
        var engine = typeof(Component).Assembly;
        return AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly == engine || assembly.GetReferencedAssemblies().Any(reference => reference.Name == engine.GetName().Name))
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(AuthoredRecord))) && !type.IsAbstract && !type.ContainsGenericParameters)
            .ToLookup(type => type.Name);
    }

    static bool IsCalled(Type type, string name) => FullName(type) == name || FullName(type).EndsWith("." + name, StringComparison.Ordinal);

    static string FullName(Type type) => type.FullName!.Replace('+', '.');
}
