using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text;

namespace Baker;

/// <summary>
/// Describes all compiled code of this solution that a type uses. The description stays the same when only comments, formatting, other code, or names that
/// reflection doesn't use have changed.
/// </summary>
/// <remarks>
/// A virtual method can only run if an object of its class exists. So the description contains the virtual methods of those classes whose constructor it
/// contains.
/// </remarks>
sealed class UsedCode
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OpCode> opCodes = typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    const string Own = "own";

    static readonly ConcurrentDictionary<Assembly, string> origins = new();

    readonly Assembly assembly;
    readonly StringBuilder text = new();
    readonly Queue<MemberInfo> undescribed = new();

    /// <summary>
    /// Numbers that replace the names of types and members in the description, in the order of their first use. So the description stays the same when a member
    /// is renamed.
    /// </summary>
    readonly Dictionary<MemberInfo, int> numbers = [];

    readonly HashSet<Type> created = [];

    UsedCode(Type root)
    {
        assembly = root.Assembly;
        foreach (var method in root.GetMembers(Declared).OfType<MethodBase>()) Name(method);
        while (undescribed.TryDequeue(out var member))
        {
            text.Append($"\n{numbers[member]} ");
            switch (member)
            {
                case Type type: Add(type); break;
                case FieldInfo field: Add(field); break;
                case MethodBase method: Add(method); break;
            }
        }
        // Code that builds objects from screen files can create every component. So add the names and members of all components to the description, but not
        // their code.
        if (numbers.ContainsKey(typeof(AuthoredAttribute))) text.AppendJoin('\n', AuthoredScreens.DescribeTypes());
    }

    public static string Describe(Type root) => new UsedCode(root).text.ToString();

    void Add(Type type)
    {
        // Some code finds subclasses by their names, through reflection. So add the name to the description.
        if (type.BaseType is { } parent && IsOwn(parent)) text.Append($"{type.Name} {Name(parent)} ");
        if (type.IsEnum) text.AppendJoin(' ', type.GetFields(BindingFlags.Static | BindingFlags.Public).Select(static member => $"{member.Name} {member.GetRawConstantValue()}"));
        if (type.TypeInitializer is { } initializer) Name(initializer);
        // AttributeReader calls this method through reflection, so no code refers to it. Add it here.
        if (type.GetMethod("Parse", [typeof(string)]) is { } parse) Name(parse);
        // Look at a struct as soon as it is used, because it can exist without a call of its constructor.
        if (type is { IsValueType: true, IsEnum: false, StructLayoutAttribute: { } layout }) text.Append($"{layout.Value} {layout.Size} {layout.Pack} ");
        if (type is { IsValueType: true, IsEnum: false }) AddCreated(type);
    }

    void Add(FieldInfo field)
    {
        text.Append(Name(field.FieldType));
        // The compiler names a field with constant data after the hash of the data. So a changed name means changed data.
        if (field.Attributes.HasFlag(FieldAttributes.HasFieldRVA)) text.Append(field.Name);
    }

    /// <summary>Adds the members of a created object that run or are read without being named in the code: by virtual calls and by reflection.</summary>
    void AddCreated(Type type)
    {
        if (!created.Add(type)) return;
        foreach (var member in type.GetMembers(Declared))
            switch (member)
            {
                case FieldInfo { IsStatic: false, IsPublic: true } field when !type.IsDefined(typeof(CompilerGeneratedAttribute)): text.Append($"{field.Name} {Name(field.FieldType)} ").AppendJoin(' ', field.CustomAttributes); break;
                case PropertyInfo { GetMethod.IsStatic: false } property: text.Append($"{property.Name} {Name(property.PropertyType)} ").AppendJoin(' ', property.CustomAttributes); break;
                // The compiler writes the name of a record into these methods. They are only used for debugging, so leave them out.
                case MethodInfo { Name: "ToString" or "PrintMembers" } when member.IsDefined(typeof(CompilerGeneratedAttribute)): break;
                case MethodInfo { IsStatic: false } method when method.IsVirtual || method.IsSpecialName: Name(method); break;
            }
    }

    void Add(MethodBase method)
    {
        if (method is ConstructorInfo { IsStatic: false }) AddCreated(method.DeclaringType!);
        if (method.GetMethodBody() is not { } body) return;
        text.AppendJoin(' ', body.ExceptionHandlingClauses);
        var code = body.GetILAsByteArray()!;
        for (var i = 0; i < code.Length;)
        {
            var opCode = opCodes[code[i] == 0xFE ? (short)(0xFE00 | code[++i]) : code[i]];
            i++;
            text.Append($" {opCode.Value} ");
            var size = SizeOfOperand(opCode, code, i);
            switch (opCode.OperandType)
            {
                case OperandType.InlineString: text.Append(method.Module.ResolveString(BitConverter.ToInt32(code, i))); break;
                case OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok: AddUse(method, opCode, BitConverter.ToInt32(code, i)); break;
                default: text.Append(Convert.ToHexString(code, i, size)); break;
            }
            i += size;
        }
    }

    void AddUse(MethodBase method, OpCode opCode, int token)
    {
        var used = method.Module.ResolveMember(token, method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null)!;
        text.Append(Name(used));
        // The baker uses "typeof" with a base class to find all of its subclasses, and creates an object of each. So add the constructors of these subclasses.
        if (opCode == OpCodes.Ldtoken && used is Type type && type.Assembly == assembly)
            foreach (var found in assembly.GetTypes().Where(type.IsAssignableFrom).OrderBy(static found => found.FullName, StringComparer.Ordinal))
                foreach (var constructor in found.GetConstructors(Declared)) Name(constructor);
        if (used.Name == nameof(Assembly.GetManifestResourceStream))
            foreach (var name in method.Module.Assembly.GetManifestResourceNames())
            {
                using var resource = method.Module.Assembly.GetManifestResourceStream(name)!;
                text.Append(new StreamReader(resource).ReadToEnd());
            }
    }

    static int SizeOfOperand(OpCode opCode, byte[] code, int at) => opCode.OperandType switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
        _ => 4,
    };

    /// <summary>Returns a text that identifies a type or member. If it belongs to this solution, its own code is added to the description later.</summary>
    string Name(MemberInfo member) => member switch
    {
        Type { IsGenericParameter: true } type => $"!{type.GenericParameterPosition}",
        Type { HasElementType: true } type => Name(type.GetElementType()!) + type.Name[^1],
        Type { IsConstructedGenericType: true } type => Name(type.GetGenericTypeDefinition()) + Names(type.GetGenericArguments()),
        Type type => IsOwn(type) ? Number(type) : $"{type.FullName}{VersionOf(type)}",
        MethodInfo { IsGenericMethod: true, IsGenericMethodDefinition: false } method => Name(method.GetGenericMethodDefinition()) + Names(method.GetGenericArguments()),
        _ when IsOwn(member.DeclaringType!) => Name(member.DeclaringType!) + Number(member.Module.ResolveMember(member.MetadataToken)!),
        _ => Name(member.DeclaringType!) + (member.DeclaringType!.IsArray ? member : member.Module.ResolveMember(member.MetadataToken)),
    };

    string Names(Type[] types) => $"<{string.Join(',', types.Select(Name))}>";

    string Number(MemberInfo member)
    {
        if (!numbers.TryGetValue(member, out var number))
        {
            numbers[member] = number = numbers.Count;
            undescribed.Enqueue(member);
        }
        return $"#{number}";
    }

    static bool IsOwn(Type type) => origins.GetOrAdd(type.Assembly, OriginOf) == Own;

    /// <summary>Returns the version ID of the library that a type belongs to. Empty for types of .NET itself.</summary>
    static string VersionOf(Type type) => origins.GetOrAdd(type.Assembly, OriginOf);

    static string OriginOf(Assembly assembly)
    {
        var common = typeof(ContentFile).Assembly;
        if (assembly == common || assembly.GetReferencedAssemblies().Any(used => used.Name == common.GetName().Name)) return Own;
        return Path.GetDirectoryName(assembly.Location) + Path.DirectorySeparatorChar == AppContext.BaseDirectory ? $"{assembly.ManifestModule.ModuleVersionId}" : "";
    }
}
