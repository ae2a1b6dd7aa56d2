using System.Reflection;
using System.Text;

namespace Baker;

/// <summary>
/// Describes the classes into which the game reads its data. A kind of source that checks its files against such classes stores the description in a field. The
/// baker compares the fields of a kind, so it checks the files again after a change of these classes.
/// </summary>
static class DataClasses
{
    /// <summary>Returns the names and types of all public members, also of the classes that these members use.</summary>
    public static string Describe(params IEnumerable<Type> types)
    {
        var known = types.ToHashSet();
        var waiting = new Queue<Type>(known);
        var text = new StringBuilder();
        while (waiting.TryDequeue(out var type))
        {
            text.Append($"\n{type} {type.BaseType}");
            foreach (var member in type.GetMembers(BindingFlags.Public | BindingFlags.Instance | (type.IsEnum ? BindingFlags.Static : 0)))
            {
                var used = (member as FieldInfo)?.FieldType ?? (member as PropertyInfo)?.PropertyType;
                if (used is null) continue;
                text.Append($" {member.Name} {used}");
                foreach (var part in (Type?[])[used, used.GetElementType(), .. used.GetGenericArguments()])
                    if (part?.Assembly == type.Assembly && known.Add(part)) waiting.Enqueue(part);
            }
        }
        return text.ToString();
    }
}
