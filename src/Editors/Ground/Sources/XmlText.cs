using System.Security;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Kelto.Editors;

/// <summary>
/// Changes an XML text and keeps its format: <c>var page = XmlText.Read(text); page.Root!.Element("Light")!.SetAttributeValue("range", 17); text =
/// XmlText.Write(text, page);</c>
/// Unchanged elements, comments and line ends stay as the author has written them.
/// </summary>
public static partial class XmlText
{
    public static XDocument Read(string text) => XDocument.Parse(text, LoadOptions.SetLineInfo);

    /// <param name="before">Text from which the page was read.</param>
    public static string Write(string before, XDocument page)
    {
        var root = FindTags(before);
        var known = new Dictionary<XElement, Tag>();
        var old = Read(before);
        // An element that was read from the text still has its line and column. They identify its old text.
        var places = new Dictionary<(int, int), Tag>();
        foreach (var (element, tag) in old.Descendants().Zip(root.All())) places[PlaceOf(element)] = tag;
        foreach (var element in page.Descendants())
            if (((IXmlLineInfo)element).HasLineInfo() && places.TryGetValue(PlaceOf(element), out var tag)) known[element] = tag;
        return before[..root.Start] + Merge(before, page.Root!, known) + before[root.End..];
    }

    static (int, int) PlaceOf(IXmlLineInfo element) => (element.LineNumber, element.LinePosition);

    static string Merge(string text, XElement element, Dictionary<XElement, Tag> known)
    {
        if (!known.TryGetValue(element, out var tag)) return Say(element, "\n");
        var opening = Attributes(text[tag.Start..tag.OpeningEnd], element);
        var children = element.Elements().ToList();
        if (tag.IsEmpty)
            return children.Count == 0 && element.Value == "" ? opening : $"{opening[..^2].TrimEnd()}>{Inside(element, IndentOf(text, tag.Start))}</{element.Name.LocalName}>";
        if (tag.Children.Count == 0)
        {
            var isSame = children.Count == 0 && element.Value.Trim() == XElement.Parse($"<a>{text[tag.OpeningEnd..tag.ClosingStart]}</a>").Value.Trim();
            return opening + (isSame ? text[tag.OpeningEnd..tag.ClosingStart] : Inside(element, IndentOf(text, tag.Start))) + text[tag.ClosingStart..tag.End];
        }

        var made = new StringBuilder(opening);
        var kept = children.Where(known.ContainsKey).ToDictionary(child => known[child]);
        var at = tag.OpeningEnd;
        var indent = IndentOf(text, tag.Children[0].Start);
        var isOnOneLine = AreOnOneLine(text, tag.Children);
        AddNew(children.TakeWhile(child => !known.ContainsKey(child)));
        foreach (var child in tag.Children)
        {
            if (kept.TryGetValue(child, out var same))
            {
                made.Append(text, at, child.Start - at).Append(Merge(text, same, known));
                AddNew(children.SkipWhile(other => other != same).Skip(1).TakeWhile(next => !known.ContainsKey(next)));
            }
            // Remove the line of a deleted element, but keep a comment before it.
            else made.Append(text[at..child.Start].TrimEnd());
            at = child.End;
        }
        made.Append(text, at, tag.ClosingStart - at);
        var isLeftEmpty = children.Count == 0 && string.IsNullOrWhiteSpace(made.ToString(opening.Length, made.Length - opening.Length));
        return isLeftEmpty ? opening[..^1] + "/>" : made + text[tag.ClosingStart..tag.End];

        void AddNew(IEnumerable<XElement> added)
        {
            foreach (var child in added) made.Append(indent).Append(Say(child, indent, isOnOneLine));
        }
    }

    static string Inside(XElement element, string indent)
        => element.HasElements ? string.Concat(element.Elements().Select(child => indent == "" ? Say(child, "") : $"{indent}  {Say(child, indent + "  ")}")) + indent
            : SecurityElement.Escape(element.Value);

    /// <param name="indent">Line break and spaces before the element; empty if the element is not at the start of a line.</param>
    static string Say(XElement element, string indent, bool isOnOneLine = false)
        => element.ToString(isOnOneLine || indent == "" ? SaveOptions.DisableFormatting : SaveOptions.None).Replace(" />", "/>").ReplaceLineEndings(indent == "" ? "\n" : indent);

    /// <summary>
    /// Returns true if the existing elements of this kind have their whole content on one line. A new element is then written in the same way.
    /// </summary>
    static bool AreOnOneLine(string text, List<Tag> siblings)
        => siblings.FindAll(static tag => tag.Children.Count > 0) is { Count: > 0 } parents && parents.TrueForAll(tag => !text[tag.Start..tag.End].Contains('\n'));

    static string Attributes(string opening, XElement element)
    {
        foreach (var found in AttributePattern().Matches(opening).Reverse())
        {
            var written = found.Groups["value"];
            var value = element.Attribute(found.Groups["name"].Value)?.Value;
            if (value is null) opening = opening.Remove(found.Index, found.Length);
            else if (Unescape(written.Value) != value)
                opening = opening[..written.Index] + Escape(value) + opening[(written.Index + written.Length)..];
        }
        var known = AttributePattern().Matches(opening);
        var end = known.Count > 0 ? known[^1].Index + known[^1].Length : 1 + element.Name.LocalName.Length;
        var added = element.Attributes().Where(attribute => known.All(found => found.Groups["name"].Value != attribute.Name.LocalName));
        return opening.Insert(end, string.Concat(added.Select(static attribute => $" {attribute.Name.LocalName}=\"{Escape(attribute.Value)}\"")));
    }

    static string Escape(string value) => value.Replace("&", "&amp;").Replace("<", "&lt;").Replace("\"", "&quot;");

    static string Unescape(string written) => XElement.Parse($"<a b=\"{written.Replace("\"", "&quot;")}\"/>").Attribute("b")!.Value;

    /// <summary>Returns the line break and the spaces before an element; an empty text if the element is not at the start of its line.</summary>
    static string IndentOf(string text, int start)
    {
        var line = text.LastIndexOf('\n', Math.Max(start - 1, 0));
        return string.IsNullOrWhiteSpace(text[(line + 1)..start]) ? "\n" + text[(line + 1)..start] : "";
    }

    static Tag FindTags(string text)
    {
        var open = new Stack<Tag>();
        foreach (Match found in TagPattern().Matches(text))
        {
            if (!found.Groups["name"].Success) continue;
            var end = found.Index + found.Length;
            if (found.Value.StartsWith("</", StringComparison.Ordinal))
            {
                var closed = open.Pop();
                (closed.ClosingStart, closed.End) = (found.Index, end);
                if (open.Count == 0) return closed;
                continue;
            }
            var tag = new Tag { Start = found.Index, OpeningEnd = end, End = end, IsEmpty = found.Value.EndsWith("/>", StringComparison.Ordinal) };
            if (open.TryPeek(out var parent)) parent.Children.Add(tag);
            else if (tag.IsEmpty) return tag;
            if (!tag.IsEmpty) open.Push(tag);
        }
        throw new FormatException("The text is no page.");
    }

    [GeneratedRegex("""<!--.*?-->|<!\[CDATA\[.*?\]\]>|<\?.*?\?>|</?(?<name>[\w.:-]+)(?:\s+[\w.:-]+\s*=\s*(?:"[^"]*"|'[^']*'))*\s*/?>""", RegexOptions.Singleline)]
    private static partial Regex TagPattern();

    [GeneratedRegex("""\s+(?<name>[\w.:-]+)\s*=\s*(?:"(?<value>[^"]*)"|'(?<value>[^']*)')""")]
    private static partial Regex AttributePattern();

    /// <summary>Position of an element in the text.</summary>
    sealed class Tag
    {
        public int Start, OpeningEnd, ClosingStart, End;
        public bool IsEmpty;
        public readonly List<Tag> Children = [];

        /// <summary>Returns this element and all elements inside it, in the order of the text.</summary>
        public IEnumerable<Tag> All() => Children.SelectMany(static child => child.All()).Prepend(this);
    }
}
