using System.Reflection;

namespace Kelto.Editors;

/// <summary>One value of an object that a tool edits. It is found by its name, or by a path such as "looks.size".</summary>
sealed class Member
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly object owner;
    readonly MemberInfo member;
    readonly Action changed;

    Member(object owner, MemberInfo member, Action changed) => (this.owner, this.member, this.changed) = (owner, member, changed);

    public Type Type => member is FieldInfo known ? known.FieldType : ((PropertyInfo)member).PropertyType;

    /// <summary>Type of the value. For a nullable value, this is the type without null.</summary>
    public Type ValueType => Nullable.GetUnderlyingType(Type) ?? Type;

    public object? Value
    {
        get => member is FieldInfo known ? known.GetValue(owner) : ((PropertyInfo)member).GetValue(owner);
        set
        {
            if (member is FieldInfo known) known.SetValue(owner, value);
            else ((PropertyInfo)member).SetValue(owner, value);
            changed();
        }
    }

    public static Member Find(object owner, string path)
    {
        var changed = static () => { };
        while (true)
        {
            var dot = path.IndexOf('.');
            var member = Find(owner.GetType(), dot < 0 ? path : path[..dot]);
            if (dot < 0) return new Member(owner, member, changed);
            var step = new Member(owner, member, changed);
            owner = step.Value ?? throw new ArgumentException($"{path[..dot]} is empty.");
            path = path[(dot + 1)..];
            // A struct is copied when it is read. After a change, the copy must be written back to its owner.
            var inner = owner;
            if (owner.GetType().IsValueType) changed = () => step.Value = inner;
        }
    }

    /// <summary>
    /// Applies the changes between two versions of an object to a third one. Returns true if this replaced a value that was changed there, too.
    /// </summary>
    /// <param name="paths">Names or paths of the values to compare.</param>
    public static bool Merge(object target, object before, object changed, IEnumerable<string> paths)
    {
        var isReplaced = false;
        foreach (var path in paths)
        {
            var (own, old, now) = (Find(target, path), Find(before, path).Value, Find(changed, path).Value);
            if (Equals(old, now)) continue;
            isReplaced |= !Equals(own.Value, old) && !Equals(own.Value, now);
            own.Value = now;
        }
        return isReplaced;
    }

    /// <summary>
    /// Returns the names of all values that a content file can contain for this type: the authored members of a component, or the public fields of other types.
    /// </summary>
    public static IEnumerable<string> NamesOf(Type type)
        => AuthoredMember.Of(type) is { Length: > 0 } authored
            ? authored.Where(static member => member is { Kind: MemberKind.Value, IsList: false }).Select(static member => member.Name)
            : type.GetFields(BindingFlags.Instance | BindingFlags.Public).Where(static field => Values.CanRead(field.FieldType)).Select(static field => field.Name);

    static MemberInfo Find(Type type, string name)
    {
        for (var level = type; level is not null; level = level.BaseType)
            if ((level.GetField(name, All | BindingFlags.DeclaredOnly) ?? (MemberInfo?)level.GetProperty(name, All | BindingFlags.DeclaredOnly)) is { } found)
                return found;
        throw new ArgumentException($"A {type.Name} has no {name}.");
    }
}
