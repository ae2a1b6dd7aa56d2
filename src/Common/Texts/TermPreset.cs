namespace Kelto;

/// <summary>Glossary: terms that a new player does not know, and their meanings.</summary>
[LoadedAt(LoadTime.Login)]
public class TermPreset : Preset<TermPreset>
{
    public string word = "", meaning = "";

    /// <summary>Highlights the glossary terms in a text.</summary>
    public string Mark(string text)
        => Datas.Aggregate(text, static (marked, term) => marked.Replace(term.word, $"<color=#F0D79C>{term.word}</color>"));

    /// <summary>Returns the text, followed by the meanings of all glossary terms in it.</summary>
    public string Explain(string text)
        => string.Join('\n', Datas.Where(term => text.Contains(term.word)).OrderBy(term => text.IndexOf(term.word, StringComparison.Ordinal))
            .Select(static term => $"<b>{term.word}</b>　{term.meaning}").Prepend(text + "\n")).TrimEnd();
}
