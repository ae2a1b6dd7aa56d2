using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Baker;

/// <summary>Finds definition files on which the baker would never finish: files that include themselves, and elements that are repeated too often.</summary>
static class EndlessSources
{
    static readonly Regex largeCount = new("""\b(each=["']\d+\.\.|(repeat|count|rows|columns|across|steps|segments|strands|locks)=["'])\d{5,}""");

    /// <summary>Returns a message with file and line for each fault.</summary>
    public static List<string> Find(SourceFile[] files)
    {
        SourceFile[] pages = [.. files.Where(static file => file.Path.EndsWith(".xml"))];
        return [.. pages.SelectMany(FindLargeCounts), .. FindCircles(pages)];
    }

    static IEnumerable<string> FindLargeCounts(SourceFile file)
    {
        var text = file.ReadText();
        return largeCount.Matches(text).Select(match => new SourceError(file, text.AsSpan(0, match.Index).Count('\n') + 1, $"{match.Value} is too large. Use a smaller number.").Message);
    }

    /// <summary>
    /// Finds files that include themselves, directly or through other files. A file includes others by <c>&lt;Include page="…"/&gt;</c>, or by the attribute "like"
    /// of its root element.
    /// </summary>
    static List<string> FindCircles(SourceFile[] files)
    {
        var byName = files.ToLookup(static file => (FolderOf(file), file.Name));
        var faults = new List<string>();
        var (open, done) = (new List<SourceFile>(), new HashSet<SourceFile>());
        foreach (var file in files) Follow(file);
        return faults;

        void Follow(SourceFile file)
        {
            if (!done.Add(file)) return;
            open.Add(file);
            foreach (var (name, line) in ReadIncludes(file))
                foreach (var included in byName[(FolderOf(file), name)])
                {
                    Follow(included);
                    if (open.IndexOf(included) is not (>= 0 and var start)) continue;
                    var circle = string.Join(" > ", open.Skip(start).Append(included).Select(static part => part.Name));
                    faults.Add(new SourceError(file, line, $"\"{name}\" includes itself: {circle}. Remove one of these references.").Message);
                }
            open.Remove(file);
        }
    }

    static string FolderOf(SourceFile file) => file.Path.Split('/')[0];

    static IEnumerable<(string Name, int Line)> ReadIncludes(SourceFile file)
    {
        var text = file.ReadText();
        if (!text.Contains("<Include") && !text.Contains("like=")) return [];
        try
        {
            var root = file.ReadXml();
            var includes = root.Descendants("Include").Select(static include => include.Attribute("page")).Prepend(root.Attribute("like")).OfType<XAttribute>();
            return includes.SelectMany(static names => names.Value.Split(' ').Select(name => (name, ((IXmlLineInfo)names).LineNumber)));
        }
        catch (SourceError)
        {
            // This error is reported when the file is baked.
            return [];
        }
    }
}
