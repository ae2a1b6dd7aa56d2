using System.Text;

namespace Baker.Texts;

/// <summary>Text files that the game loads unchanged.</summary>
/// <param name="kind">Kind of the assets in the catalog, such as "shader".</param>
/// <param name="key">Pattern for the keys of the assets. "{0}" stands for the file name without its extension.</param>
sealed class TextSources(string folder, string ending, string kind, string key) : SourceKind(folder, ending)
{
    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () => [new Baked(kind, string.Format(key, file.Name), Encoding.UTF8.GetBytes(file.ReadText()))]));
}
