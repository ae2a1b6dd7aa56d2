namespace Kelto;

/// <summary>Words of the rules that a new player cannot know, and what they mean.</summary>
[LoadedAt(LoadTime.Login)]
public class TermPreset : Preset<TermPreset>
{
    public string word = "", meaning = "";

    /// <summary>Lets the terms in a text stand out.</summary>
    public string Mark(string text)
        => Datas.Aggregate(text, static (marked, term) => marked.Replace(term.word, $"<color=#F0D79C>{term.word}</color>"));

    /// <summary>The text, and below it what the terms in it mean.</summary>
    public string Explain(string text)
        => string.Join('\n', Datas.Where(term => text.Contains(term.word)).OrderBy(term => text.IndexOf(term.word, StringComparison.Ordinal))
            .Select(static term => $"<b>{term.word}</b>　{term.meaning}").Prepend(text + "\n")).TrimEnd();
}
