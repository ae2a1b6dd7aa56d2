using System.Reflection;

namespace Kelto.Editors.Plots;

/// <summary>Compares what is seen and heard with two lines, whatever is said and wherever they lead.</summary>
static class Sight
{
    static readonly FieldInfo[] all = typeof(Pharagraphs).GetFields(BindingFlags.Public | BindingFlags.Instance);

    static readonly FieldInfo[] seen =
    [
        .. all.Where(static field => field.FieldType != typeof(List<int>) && field.FieldType != typeof(Vector2) && (field.FieldType != typeof(int) || field.Name == nameof(Pharagraphs.eventID))),
    ];

    static readonly FieldInfo[] numbers = [.. all.Where(static field => field.FieldType == typeof(int) && field.Name.EndsWith("ID") && field.Name != nameof(Pharagraphs.eventID))];

    /// <summary>Of all that is said and answered.</summary>
    public static IEnumerable<int> Numbers(Pharagraphs node) => numbers.Select(field => (int)field.GetValue(node)!);

    /// <summary>Where one leaves a place or its music as they are, the other can name them.</summary>
    public static bool IsAlike(Pharagraphs one, Pharagraphs other)
    {
        var copy = Copy(other);
        if (copy.background == "") copy.background = one.background;
        if (copy.BGM == "") copy.BGM = one.BGM;
        return IsSame(one, copy);
    }

    public static bool IsSame(Pharagraphs one, Pharagraphs other) => Array.TrueForAll(seen, field => Equals(field.GetValue(one), field.GetValue(other)));

    public static Pharagraphs Copy(Pharagraphs node)
    {
        var copy = new Pharagraphs();
        foreach (var field in all) field.SetValue(copy, field.GetValue(node));
        return copy;
    }
}
