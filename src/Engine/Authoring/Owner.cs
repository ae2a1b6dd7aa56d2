using System.Collections;

namespace Engine;

/// <summary>A component, or a record that belongs to one, and what content gives to it.</summary>
sealed class Owner(object target, SceneObject at, Element element)
{
    readonly List<(AuthoredMember Member, List<object> Items)> gifts = [];

    public object Target => target;

    /// <summary>Where it is.</summary>
    public SceneObject At => at;

    /// <summary>Where content speaks of it.</summary>
    public Element Element => element;

    public string TypeName => target.GetType().Name;

    public AuthoredMember[] Members { get; } = AuthoredMember.Of(target.GetType());

    /// <summary>Those that get assets later.</summary>
    public List<AuthoredMember> Awaiting { get; } = [];

    public AuthoredMember? Find(string name) => Array.Find(Members, member => member.IsCalled(name));

    /// <summary>Returns whether there was room for it.</summary>
    public bool Give(AuthoredMember member, object item)
    {
        var items = gifts.Find(gift => gift.Member == member).Items;
        if (items is null) gifts.Add((member, [item]));
        else if (member.IsList) items.Add(item);
        return items is null || member.IsList;
    }

    /// <summary>Takes everything over, in the order of declaration: a slider must know its ends before its value.</summary>
    public void Accept()
    {
        foreach (var member in Members)
            if (gifts.Find(gift => gift.Member == member).Items is { } items) member.WriteItems(target, items);
            else if (member.Path is { } path && References.Parts(at, path, member) is { Length: > 0 } parts) member.WriteItems(target, parts);
    }

    /// <summary>What content has not given, and how it can.</summary>
    public IEnumerable<Problem> FindEmpty() => Members
        .Where(member => !member.IsOptional && !Awaiting.Contains(member) && member.Read(target) is null or ICollection { Count: 0 })
        .Select(member => new Problem(element.Place, $"{TypeName}.{member.Name} is empty: {HowToFill(member)}."));

    string HowToFill(AuthoredMember member)
    {
        if (member.Path is not { } path)
            return member.Kind switch
            {
                MemberKind.Reference => $"give the id \"{member.Name}\" to an object below it with {member.Wanted}, or write {member.Name}=\"…\" with its name",
                MemberKind.Record => $"write <{member.Name} …/> inside it",
                _ => $"write {member.Name}=\"…\" with {member.Wanted}",
            };
        return at.Child(path) is null
            ? $"{at.Name} has no child \"{path}\"{Spelling.Hint(path, References.PathsBelow(at))}"
            : $"\"{path}\" has not {member.Wanted}";
    }
}
