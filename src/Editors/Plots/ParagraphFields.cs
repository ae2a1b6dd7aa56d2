using System.Reflection;

namespace Kelto.Editors.Plots;

/// <summary>Reaches the values of a paragraph by their names, which differ by a letter for each place and each option, and compares paragraphs by them.</summary>
public static class ParagraphFields
{
    static readonly Dictionary<string, FieldInfo> all = typeof(Pharagraphs).GetFields(BindingFlags.Public | BindingFlags.Instance).ToDictionary(static field => field.Name);

    static readonly FieldInfo[] numbers = [.. all.Values.Where(static field => field.FieldType == typeof(int) && field.Name.EndsWith("ID") && field.Name != nameof(Pharagraphs.eventID))];

    static readonly FieldInfo[] fileNames = [.. all.Values.Where(static field => field.FieldType == typeof(string) && field.Name != nameof(Pharagraphs.actor))];

    static readonly FieldInfo[] seen = [.. all.Values.Where(static field => field.FieldType != typeof(List<int>) && field.FieldType != typeof(Vector2) && field.FieldType != typeof(int))];

    extension(Pharagraphs node)
    {
        /// <summary>The numbers of all that is said and answered.</summary>
        internal IEnumerable<int> GetNumbers() => numbers.Select(field => (int)field.GetValue(node)!);

        /// <summary>Names of the pictures, sounds and effects of the line; empty ones included.</summary>
        internal IEnumerable<string> GetFileNames() => fileNames.Select(field => (string)field.GetValue(node)!);

        public T Get<T>(string field) => (T)all[field].GetValue(node)!;

        public void Set(string field, object value) => all[field].SetValue(node, value);

        internal Pharagraphs Copy()
        {
            var copy = new Pharagraphs();
            foreach (var field in all.Values) field.SetValue(copy, field.GetValue(node));
            return copy;
        }

        /// <summary>Whether the same is seen and heard, whatever is said and wherever it leads. The number of an event that does not happen means nothing.</summary>
        internal bool IsSameAs(Pharagraphs other) => Array.TrueForAll(seen, field => Equals(field.GetValue(node), field.GetValue(other)))
            && (node.talkEvent == Pharagraphs.TalkEvent.Null || node.eventID == other.eventID);

        /// <summary>Where the other leaves place or music as they are, this one can name them.</summary>
        internal bool IsAlike(Pharagraphs other)
        {
            var copy = other.Copy();
            if (copy.background == "") copy.background = node.background;
            if (copy.BGM == "") copy.BGM = node.BGM;
            return node.IsSameAs(copy);
        }
    }
}
