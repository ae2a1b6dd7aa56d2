using System.Text;
using Newtonsoft.Json;

namespace Baker.Texts;

/// <summary>Text files that the game loads unchanged. JSON files are only checked for syntax errors.</summary>
/// <param name="kind">Kind of the assets in the catalog, such as "shader".</param>
/// <param name="key">Pattern for the keys of the assets. "{0}" stands for the file name without its extension.</param>
sealed class TextSources(string folder, string ending, string kind, string key) : SourceKind(folder, ending)
{
    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () => Bake(file)));

    IEnumerable<Baked> Bake(SourceFile file)
    {
        var text = file.ReadText();
        if (Ending == ".json") CheckJson(text);
        yield return new Baked(kind, string.Format(key, file.Name), Encoding.UTF8.GetBytes(text));
    }

    static void CheckJson(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text));
        while (reader.Read()) { }
    }
}
