using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Baker;

/// <summary>Finds definition files on which the baker would never finish: files that include themselves, and elements that are repeated too often.</summary>
static class EndlessSources
{
    static readonly Regex largeCount = new("""\b(each=["']\d+\.\.|(repeat|count|rows|columns|across|steps|segments|strands|locks)=["'])\d{5,}""");

    /// <summary>
    /// Checks the first file and all files that it includes, directly or through other files. A file includes others by <c>&lt;Include page="…"/&gt;</c>, or by the
    /// attribute "like" of its root element.
    /// </summary>
    /// <exception cref="SourceError">A file includes itself, or a count is too large.</exception>
    public static void Check(SourceFile[] files)
    {
        var byName = files.Where(static file => file.Path.EndsWith(".xml")).ToLookup(static file => (FolderOf(file), file.Name));
        var (open, done) = (new List<SourceFile>(), new HashSet<SourceFile>());
        if (files[0].Path.EndsWith(".xml")) Follow(files[0]);

        void Follow(SourceFile file)
        {
            if (!done.Add(file)) return;
            CheckCounts(file);
            open.Add(file);
            foreach (var (name, line) in ReadIncludes(file))
                foreach (var included in byName[(FolderOf(file), name)])
                {
                    if (open.IndexOf(included) is >= 0 and var start)
                        throw new SourceError(file, line, $"\"{name}\" includes itself: {string.Join(" > ", open.Skip(start).Append(included).Select(static part => part.Name))}. Remove one of these references.");
                    Follow(included);
                }
            open.Remove(file);
        }
    }

    static void CheckCounts(SourceFile file)
    {
        var text = file.ReadText();
        if (largeCount.Match(text) is { Success: true } match)
            throw new SourceError(file, text.AsSpan(0, match.Index).Count('\n') + 1, $"The number in {match.Value}\" is too large.");
    }

    static string FolderOf(SourceFile file) => file.Path.Split('/')[0];

    static IEnumerable<(string Name, int Line)> ReadIncludes(SourceFile file)
    {
        var text = file.ReadText();
        if (!text.Contains("<Include") && !text.Contains("like=")) return [];
        var root = file.ReadXml();
        var includes = root.Descendants("Include").Select(static include => include.Attribute("page")).Prepend(root.Attribute("like")).OfType<XAttribute>();
        return includes.SelectMany(static names => names.Value.Split(' ').Select(name => (name, ((IXmlLineInfo)names).LineNumber)));
    }
}
