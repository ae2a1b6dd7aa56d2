using Kelto.Editors.Plots;
using static Kelto.Pharagraphs;

namespace Kelto.Editors;

/// <summary>
/// Finds missing values in a paragraph, which is one line of a story. Each result is the name of the part of the panel in which the author can enter the value.
/// </summary>
public static class ParagraphFaults
{
    const string Text = "PharagraphsID";

    /// <summary>All parts of the panel that can be marked because a value is missing.</summary>
    public static readonly string[] Parts =
    [
        $"{Text}/General", .. TalkEditorTools.Personalities.Select(static one => $"{Text}/{one.Part}"), .. TalkEditorTools.Places.Select(static place => $"Actor_{place}/Effect"),
        .. TalkEditorTools.Options.SelectMany(static option => (string[])["Select" + option, "Actor_" + option]), "Event",
    ];

    /// <summary>Returns true if the paragraph has texts by personality instead of one for all.</summary>
    public static bool IsByPersonality(Pharagraphs paragraph)
        => paragraph.pharagraphsID == 0 && TalkEditorTools.Personalities.Any(one => paragraph.Get<int>(one.Field) != 0);

    /// <summary>Returns the number of missing values. Missing texts count as one, even if several personalities have none.</summary>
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
            // With a single link, the player sees no options, so the option needs no text.
            if (links > 1 && i < links && paragraph.Get<int>($"option{option}ID") == 0) yield return "Select" + option;
            if (paragraph.Get<CG_act>(option + "_CG_Act") != CG_act.Null && paragraph.Get<float>(option + "_Act_Time") == 0)
                yield return "Actor_" + option;
        }
        if (paragraph.talkEvent != TalkEvent.Null && paragraph.eventID == 0) yield return "Event";
    }
}
