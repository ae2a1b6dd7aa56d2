using System.Text;
using System.Text.RegularExpressions;

namespace Baker.Portraits;

/// <summary>
/// Draws SVG files from the definition files of the portraits. The baker then treats them like drawings made by hand.
/// For example, "portraits/luo-hanting.xml" becomes "sprites/people/luo-hanting.svg" and several others.
/// </summary>
static partial class PortraitSources
{
    public const string Folder = "portraits";

    /// <summary>Returns the drawings of all portraits as source files. Each one is drawn when its content is read for the first time.</summary>
    /// <param name="code">Returns a hash of the code that draws portraits, so that a change of the code bakes them again.</param>
    public static IEnumerable<SourceFile> Draw(SourceFile[] files, Func<string> code)
    {
        var pages = files.Where(static file => file.Path.StartsWith(Folder + "/") && file.Path.EndsWith(".xml")).ToDictionary(static file => file.Name);
        // Skip the files in subfolders. They only contain elements that other files use.
        foreach (var file in pages.Values.Where(static file => file.Folder == Folder))
        {
            SourceFile[] all = [.. WithBases(file, pages)];
            var portrait = new Lazy<Portrait>(() => Read(all));
            var hash = ContentFile.Of(Encoding.UTF8.GetBytes(string.Join(' ', all.Select(static page => page.Hash).Prepend(code())))).Name;
            yield return Drawn($"sprites/people/{file.Name}.svg", static portrait => portrait.Draw());
            yield return Drawn($"sprites/portraits/{file.Name}.svg", static portrait => portrait.DrawForLists());
            yield return Drawn($"puppets/faces/{file.Name}.svg", static portrait => portrait.DrawMoods());
            if (file.Name.Contains('_')) continue;
            yield return Drawn($"sprites/portraits/{file.Name}_right.svg", static portrait => portrait.DrawToTheRight());
            yield return Drawn($"ultimates/faces/{file.Name}.svg", static portrait => portrait.DrawBattle());

            SourceFile Drawn(string path, Func<Portrait, string> draw) => new(path, hash, () => Encoding.UTF8.GetBytes(draw(portrait.Value)));
        }
    }

    /// <summary>Returns the files that a file builds on, directly or through others, and then the file itself. Later files override earlier ones.</summary>
    /// <param name="above">Files that already build on this one. They are left out, so that files which build on each other cause no endless loop.</param>
    static IEnumerable<SourceFile> WithBases(SourceFile file, Dictionary<string, SourceFile> pages, params SourceFile[] above)
        => BaseNamesOf(file).Select(pages.GetValueOrDefault).OfType<SourceFile>().Except([.. above, file]).SelectMany(like => WithBases(like, pages, [.. above, file])).Append(file);

    static string[] BaseNamesOf(SourceFile file) => LikeAttribute().Match(file.ReadText()) is { Success: true } match ? match.Groups[1].Value.Split(' ') : [];

    static Portrait Read(SourceFile[] files)
    {
        foreach (var (i, file) in files.Index())
            if (BaseNamesOf(file).Except(files[..i].Select(static other => other.Name)).FirstOrDefault() is { } missing)
                throw new SourceError(file, 1, $"There is no portrait \"{missing}\" to build on.");
        return new(new PortraitPage(files.Select(static file => file.ReadXml())));
    }

    [GeneratedRegex("<Portrait[^>]* like=[\"']([^\"']+)")]
    private static partial Regex LikeAttribute();
}
