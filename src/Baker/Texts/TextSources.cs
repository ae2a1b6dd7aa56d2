using System.Text;
using Newtonsoft.Json;

namespace Baker.Texts;

/// <summary>Texts that the client reads as they are. Here it is only made sure that they can be read.</summary>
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
