namespace Engine;

/// <summary>A component, or an object with settings of a component, and the values that a content file sets on it.</summary>
sealed class Owner(object target, SceneObject sceneObject, Element element)
{
    readonly List<(AuthoredMember Member, List<object> Items)> values = [];

    public object Target => target;

    /// <summary>The scene object to which the component or settings object belongs.</summary>
    public SceneObject SceneObject => sceneObject;

    /// <summary>The element in the content file that sets the members of the component or settings object.</summary>
    public Element Element => element;

    public string TypeName => target.GetType().Name;

    public AuthoredMember[] Members { get; } = AuthoredMember.Of(target.GetType());

    /// <summary>Members whose assets are still to be loaded.</summary>
    public List<AuthoredMember> PendingMembers { get; } = [];

    public AuthoredMember? Find(string name) => Array.Find(Members, member => member.IsCalled(name));

    /// <summary>Adds a value for a member. Returns false if the member takes only one and has it already.</summary>
    public bool Add(AuthoredMember member, object item)
    {
        var items = values.Find(entry => entry.Member == member).Items;
        if (items is null) values.Add((member, [item]));
        else if (member.IsList) items.Add(item);
        return items is null || member.IsList;
    }

    /// <summary>
    /// Sets all members in the order of their declaration, because some depend on earlier ones: a slider must know its limits before its value.
    /// </summary>
    public void SetMembers()
    {
        foreach (var member in Members)
            if (values.Find(entry => entry.Member == member).Items is { } items) member.WriteItems(target, items);
            else if (member.Path is { } path && References.GetParts(sceneObject, path, member) is { Length: > 0 } parts) member.WriteItems(target, parts);
    }

    /// <summary>Returns an error for each member that content must set but has not set. The error also tells the author what to write.</summary>
    public IEnumerable<Problem> FindEmpty() => Members
        .Where(member => !member.IsOptional && !PendingMembers.Contains(member) && member.IsEmpty(target))
        .Select(member => new Problem(element.SourceLine, $"{TypeName}.{member.Name} is empty: {HowToFill(member)}."));

    string HowToFill(AuthoredMember member)
    {
        if (member.Path is not { } path)
            return member.Kind switch
            {
                MemberKind.Reference => $"give the id \"{member.Name}\" to an object below it with {member.Expected}, or write {member.Name}=\"…\" with its name",
                MemberKind.Record => $"write <{member.Name} …/> inside it",
                _ => $"write {member.Name}=\"…\" with {member.Expected}",
            };
        return sceneObject.Child(path) is null
            ? $"{sceneObject.Name} has no child \"{path}\"{Spelling.Hint(path, References.GetPaths(sceneObject))}"
            : $"\"{path}\" has not {member.Expected}";
    }
}
