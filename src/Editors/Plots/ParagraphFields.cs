using System.Reflection;

namespace Kelto.Editors.Plots;

/// <summary>
/// Reads and writes fields of a paragraph, which is one line of a story, by their names. Many names differ only in the letter of a character slot, such as
/// <c>A_CG</c> and <c>B_CG</c>. This class also compares paragraphs.
/// </summary>
public static class ParagraphFields
{
    static readonly Dictionary<string, FieldInfo> all = typeof(Pharagraphs).GetFields(BindingFlags.Public | BindingFlags.Instance).ToDictionary(static field => field.Name);

    static readonly FieldInfo[] numbers = [.. all.Values.Where(static field => field.FieldType == typeof(int) && field.Name.EndsWith("ID") && field.Name != nameof(Pharagraphs.eventID))];

    static readonly FieldInfo[] fileNames = [.. all.Values.Where(static field => field.FieldType == typeof(string) && field.Name != nameof(Pharagraphs.actor))];

    static readonly FieldInfo[] seen = [.. all.Values.Where(static field => field.FieldType != typeof(List<int>) && field.FieldType != typeof(Vector2) && field.FieldType != typeof(int))];

    extension(Pharagraphs node)
    {
        /// <summary>Numbers of all texts of the line: spoken texts and options. 0 means no text.</summary>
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

        /// <summary>
        /// Returns true if both lines have the same pictures, sounds and effects. Texts and links can differ. The event number counts only if there is an
        /// event.
        /// </summary>
        internal bool IsSameAs(Pharagraphs other) => Array.TrueForAll(seen, field => Equals(field.GetValue(node), field.GetValue(other)))
            && (node.talkEvent == Pharagraphs.TalkEvent.Null || node.eventID == other.eventID);

        /// <summary>
        /// Returns true if both lines have the same pictures, sounds and effects. If the other line has no background or music of its own, any background or
        /// music is accepted.
        /// </summary>
        internal bool IsAlike(Pharagraphs other)
        {
            var copy = other.Copy();
            if (copy.background == "") copy.background = node.background;
            if (copy.BGM == "") copy.BGM = node.BGM;
            return node.IsSameAs(copy);
        }
    }
}
