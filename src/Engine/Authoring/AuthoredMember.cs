namespace Engine;

/// <summary>One field or property that content may fill.</summary>
sealed class AuthoredMember(string name, Type type, bool isOptional, Func<object, object?> read, Action<object, object?> write)
{
    public string Name => name;

    public Type Type => type;

    public bool IsOptional => isOptional;

    public object? Read(object owner) => read(owner);

    public void Write(object owner, object? value) => write(owner, value);

    /// <summary>Those of a type, the base types' first, each in the order of its declaration.</summary>
    public static AuthoredMember[] Find(Type type)
    {
        const BindingFlags flags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<AuthoredMember>();
        for (var level = type; level is not null && level != typeof(object); level = level.BaseType)
            found.InsertRange(0, level.GetMembers(flags).Select(FromMember).OfType<AuthoredMember>());
        return [.. found];
    }

    static AuthoredMember? FromMember(MemberInfo member)
    {
        if (member.GetCustomAttribute<AuthoredAttribute>(inherit: false) is not { } mark) return null;
        return member switch
        {
            FieldInfo field => new(field.Name, field.FieldType, mark.Optional, field.GetValue, field.SetValue),
            PropertyInfo property => new(property.Name, property.PropertyType, mark.Optional, property.GetValue, property.SetValue),
            _ => null,
        };
    }
}
