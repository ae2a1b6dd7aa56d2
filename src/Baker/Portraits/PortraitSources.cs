using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker.Models;

namespace Baker.Portraits;

/// <summary>
/// Pages that say how the heroines are drawn. What comes of them takes its place among the drawings that others have made by hand:
/// "portraits/luo-hanting.xml" is "sprites/people/luo-hanting.svg" and what belongs to that.
/// </summary>
static partial class PortraitSources
{
    public const string Folder = "portraits";

    /// <param name="code">Identifies the code that draws them.</param>
    public static IEnumerable<SourceFile> Draw(SourceFile[] files, Func<string> code)
    {
        var pages = files.Where(static file => file.Path.StartsWith(Folder + "/") && file.Path.EndsWith(".xml")).ToDictionary(static file => file.Name);
        // What lies in a folder of its own is only there for others to build on.
        foreach (var file in pages.Values.Where(static file => file.Folder == Folder))
        {
            SourceFile[] all = [.. WithLikes(file, pages)];
            var portrait = new Lazy<Portrait>(() => Read(all));
            var hash = ContentFile.Of(Encoding.UTF8.GetBytes(string.Join(' ', all.Select(static page => page.Hash).Prepend(code())))).Name;
            yield return Drawn($"sprites/people/{file.Name}.svg", static portrait => portrait.Draw());
            yield return Drawn($"sprites/portraits/{file.Name}.svg", static portrait => portrait.DrawForLists());
            yield return Drawn($"puppets/faces/{file.Name}.svg", static portrait => portrait.DrawMoods());
            if (file.Name.Contains('_')) continue;
            yield return Drawn($"sprites/portraits/{file.Name}_right.svg", static portrait => portrait.DrawToTheRight());
            yield return Drawn($"ultimates/faces/{file.Name}.svg", static portrait => portrait.DrawBattle());

            SourceFile Drawn(string path, Func<Portrait, string> draw) => new(path, hash, () => Encoding.UTF8.GetBytes(Guard(file, () => draw(portrait.Value))));
        }
    }

    /// <summary>What the page is like, then itself. What is said last counts.</summary>
    /// <param name="above">Pages that build on it already.</param>
    static IEnumerable<SourceFile> WithLikes(SourceFile file, Dictionary<string, SourceFile> pages, params SourceFile[] above)
        => LikesOf(file).Select(pages.GetValueOrDefault).OfType<SourceFile>().Except([.. above, file]).SelectMany(like => WithLikes(like, pages, [.. above, file])).Append(file);

    static string[] LikesOf(SourceFile file) => Like().Match(file.ReadText()) is { Success: true } match ? match.Groups[1].Value.Split(' ') : [];

    static Portrait Read(SourceFile[] files)
    {
        foreach (var (i, file) in files.Index())
            if (LikesOf(file).Except(files[..i].Select(static other => other.Name)).FirstOrDefault() is { } missing) throw new SourceError(file, 1, $"There is no portrait \"{missing}\" to build on.");
        return new(new PortraitPage(files.Select(static file =>
        {
            var page = XDocument.Parse(file.ReadText(), LoadOptions.SetLineInfo).Root!;
            page.AddAnnotation(file);
            return page;
        })));
    }

    [GeneratedRegex("<Portrait[^>]* like=[\"']([^\"']+)")]
    private static partial Regex Like();

    static T Guard<T>(SourceFile file, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (DefinitionError error)
        {
            // She may have it from a page on which hers builds.
            throw new SourceError(error.Element.AncestorsAndSelf().Last().Annotation<SourceFile>() ?? file, error.Line, error.Message);
        }
    }
}
