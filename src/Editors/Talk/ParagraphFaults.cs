using Kelto.Editors.Plots;
using static Kelto.Pharagraphs;

namespace Kelto.Editors;

/// <summary>What is missing in a paragraph, by the parts of the panel in which it is to be filled in.</summary>
public static class ParagraphFaults
{
    const string Text = "PharagraphsID";

    /// <summary>All parts that can be marked as missing.</summary>
    public static readonly string[] Parts =
    [
        $"{Text}/General", .. TalkEditorTools.Personalities.Select(static one => $"{Text}/{one.Part}"), .. TalkEditorTools.Places.Select(static place => $"Actor_{place}/Effect"),
        .. TalkEditorTools.Options.SelectMany(static option => (string[])["Select" + option, "Actor_" + option]), "Event",
    ];

    /// <summary>Has texts by personality, and none for everybody.</summary>
    public static bool IsByPersonality(Pharagraphs paragraph)
        => paragraph.pharagraphsID == 0 && TalkEditorTools.Personalities.Any(one => paragraph.Get<int>(one.Field) != 0);

    /// <summary>A text is missing once, for however many personalities.</summary>
    public static int Count(Pharagraphs paragraph)
        => Find(paragraph).DistinctBy(static part => part.StartsWith(Text, StringComparison.Ordinal) ? Text : part).Count();

    public static IEnumerable<string> Find(Pharagraphs paragraph)
    {
        if (IsByPersonality(paragraph))
        {
            foreach (var (part, field) in TalkEditorTools.Personalities)
                if (paragraph.Get<int>(field) == 0) yield return $"{Text}/{part}";
        }
        else if (paragraph.pharagraphsID == 0) yield return $"{Text}/General";

        foreach (var place in TalkEditorTools.Places)
            if (paragraph.Get<string>(place + "_Effect") != "" && paragraph.Get<EffectPosition>(place + "EffectPosition") == EffectPosition.NoEffect)
                yield return $"Actor_{place}/Effect";

        foreach (var (i, option) in TalkEditorTools.Options.Index())
        {
            var links = paragraph.childNodeIndex.Count;
            // One way needs no word for it.
            if (links > 1 && i < links && paragraph.Get<int>($"option{option}ID") == 0) yield return "Select" + option;
            if (paragraph.Get<CG_act>(option + "_CG_Act") != CG_act.Null && paragraph.Get<float>(option + "_Act_Time") == 0)
                yield return "Actor_" + option;
        }
        if (paragraph.talkEvent != TalkEvent.Null && paragraph.eventID == 0) yield return "Event";
    }
}
