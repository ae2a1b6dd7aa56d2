using System.Collections;
using System.Collections.Concurrent;

namespace Engine;

enum MemberKind { Value, Reference, Asset, Call, Record }

/// <summary>A field or property that content can set, see <see cref="AuthoredAttribute"/>.</summary>
sealed class AuthoredMember
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly ConcurrentDictionary<Type, AuthoredMember[]> membersOf = new();

    readonly Func<object, object?> read;
    readonly Action<object, object?> write;

    AuthoredMember(MemberInfo member, AuthoredAttribute attribute, Type type, NullabilityInfo nullability)
    {
        if (member is FieldInfo field) (read, write) = (field.GetValue, field.SetValue);
        else (read, write) = (((PropertyInfo)member).GetValue, ((PropertyInfo)member).SetValue);
        Name = member.Name;
        Type = type;
        ItemType = type.IsArray ? type.GetElementType()! : typeof(IList).IsAssignableFrom(type) ? type.GetGenericArguments()[0] : type;
        Kind = KindOf(ItemType);
        Path = attribute.Path;
        IsInnerText = attribute.IsInnerText;
        IsOptional = attribute.Optional || nullability.WriteState == NullabilityState.Nullable;
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>Type of a single value: the member's own type, or that of its elements if it is a list.</summary>
    public Type ItemType { get; }

    public bool IsList => ItemType != Type;

    public MemberKind Kind { get; }

    /// <summary>True for a number with one bit for each layer. Content writes it as the names of the layers.</summary>
    public bool IsLayerMask => ItemType == typeof(int) && Name.EndsWith("Mask", StringComparison.OrdinalIgnoreCase);

    /// <summary>Describes what content must write for this member, for error messages.</summary>
    public string Expected => Kind switch
    {
        MemberKind.Value when IsLayerMask => "names of layers",
        MemberKind.Value => Values.DescribeExpected(ItemType),
        MemberKind.Call => "the name of a method of a component on the object or above it in the same file",
        MemberKind.Asset => $"the key of {WithArticle(ItemType.Name)}",
        _ => WithArticle(ItemType.Name),
    };

    public string? Path { get; }

    public bool IsInnerText { get; }

    public bool IsOptional { get; }

    public object? Read(object owner) => read(owner);

    /// <summary>Returns true if the member has no value or is an empty list.</summary>
    public bool IsEmpty(object owner) => Read(owner) is null or ICollection { Count: 0 };

    public void Write(object owner, object? value) => write(owner, value);

    public bool IsCalled(string name) => Name == name || Spelling.Normalize(Name) == Spelling.Normalize(name);

    /// <summary>Sets the member: a list receives all items, any other member receives the only item.</summary>
    public void WriteItems(object owner, IReadOnlyList<object?> items)
    {
        if (!IsList)
        {
            Write(owner, items[0]);
            return;
        }
        var array = Array.CreateInstance(ItemType, items.Count);
        for (var i = 0; i < items.Count; i++) array.SetValue(items[i], i);
        Write(owner, Type.IsArray ? array : Activator.CreateInstance(Type, array));
    }

    /// <summary>Returns all authored members of a type in the order of their declaration, those of base types first.</summary>
    public static AuthoredMember[] Of(Type type) => membersOf.GetOrAdd(type, Find);

    static AuthoredMember[] Find(Type type)
    {
        var nullability = new NullabilityInfoContext();
        var members = new List<AuthoredMember>();
        for (var level = type; level is not null && level != typeof(object); level = level.BaseType)
            members.InsertRange(0, level.GetMembers(All | BindingFlags.DeclaredOnly).Select(member => FromMember(member, nullability)).OfType<AuthoredMember>());
        return [.. members];
    }

    static AuthoredMember? FromMember(MemberInfo member, NullabilityInfoContext nullability)
    {
        if (member.GetCustomAttribute<AuthoredAttribute>(inherit: false) is not { } attribute) return null;
        return member switch
        {
            FieldInfo field => new AuthoredMember(field, attribute, field.FieldType, nullability.Create(field)),
            PropertyInfo property => new AuthoredMember(property, attribute, property.PropertyType, nullability.Create(property)),
            _ => null,
        };
    }

    static string WithArticle(string name) => $"{("AEIOU".Contains(name[0]) ? "an" : "a")} {name}";

    static MemberKind KindOf(Type type)
    {
        if (Values.CanRead(type)) return MemberKind.Value;
        if (type.IsInterface || type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Transform)) || type == typeof(SceneObject))
            return MemberKind.Reference;
        if (type.IsAssignableTo(typeof(Delegate))) return MemberKind.Call;
        if (type.IsAssignableTo(typeof(AuthoredRecord))) return MemberKind.Record;
        var isRecord = !type.IsAssignableTo(typeof(EngineObject)) && type.GetMembers(All).Any(member => member.IsDefined(typeof(AuthoredAttribute)));
        return isRecord ? MemberKind.Record : MemberKind.Asset;
    }
}
