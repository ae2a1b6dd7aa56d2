using Kelto.Editors.Plots;

namespace Kelto.Editors;

public sealed partial class InfoMenuFunction
{
    const string NamePlate = "PharagraphsID/General/Name";

    /// <summary>The open story; null if there is none. The panel shows its texts beside their numbers.</summary>
    public Story? story;

    /// <summary>Fields for text numbers. Beside each of them is a field for the text itself.</summary>
    static readonly string[] numbers =
        [General, .. TalkEditorTools.Personalities.Select(static one => $"PharagraphsID/{one.Part}/InputField"), .. TalkEditorTools.Options.Select(static option => $"Select{option}/InputField")];

    /// <summary>Shows the texts that belong to the numbers, and the file names of the line. The field that the author is typing in does not change.</summary>
    public void ShowWords()
    {
        if (Paragraph is not { } node) return;
        Show("SlidePicture/InputField", node.slidePicture);
        Show("BGM/InputField", node.BGM);
        Show("Voice/InputField", node.voice);
        foreach (var path in numbers) Show(WordsOf(path), Find(path).Text);
        Show(NamePlate, Find(General).Name);
        foreach (var place in TalkEditorTools.Places)
        {
            var (face, picture) = (Choice($"Actor_{place}/Face"), Field($"Actor_{place}/InputField").Value);
            if (face.Options.Length == 0) face.Options = ["平常", .. story!.Faces];
            face.SetQuietly(story!.FaceOf(picture) + 1);
            face.Interactable = picture != "";
        }

        void Show(string path, string text)
        {
            if (Field(path) is { IsFocused: false } field) field.SetQuietly(text);
        }
    }

    void InitWords()
    {
        foreach (var path in numbers)
            OnText(WordsOf(path), node =>
            {
                // A text is one row of the script file, so line breaks are removed.
                if (Field(WordsOf(path)).Value.Contains('\n')) Field(WordsOf(path)).Value = Field(WordsOf(path)).Value.Replace("\n", "");
                else Rewrite(path, Find(path) with { Text = Field(WordsOf(path)).Value }, node);
            });
        OnText(NamePlate, node => Rewrite(General, Find(General) with { Name = Field(NamePlate).Value }, node));
    }

    static string WordsOf(string number) => number.Replace("/InputField", "/Words");

    Words Find(string path) => IsNumber(Field(path).Value, out var number) && story?.Find(number) is { } words ? words : new Words("", "");

    /// <summary>Changes a text. If the number belongs to another scene, that text stays as it is and this scene gets a new one.</summary>
    void Rewrite(string path, Words words, Pharagraphs node)
    {
        if (story is null) return;
        _ = IsNumber(Field(path).Value, out var number);
        if (number == 0 && path == General) words = words with { Name = words.Name == "" ? story.FindSpeaker(node) : words.Name };
        var now = story.Rewrite(number, words);
        if (path != General)
        {
            Field(path).Value = $"{now}";
            return;
        }
        // Set the number without a change event, which would remove the team members from the stage.
        Field(General).SetQuietly($"{now}");
        if (now != number) SetGeneralID(node, now);
    }

    /// <summary>Updates the name plate when the speaker changes, unless the author has entered another name.</summary>
    void FollowSpeaker(Pharagraphs node, string? before)
    {
        if (story?.Find(node.pharagraphsID) is { } words && words.Name == before && story.FindSpeaker(node) is var now && now != before)
            Rewrite(General, words with { Name = now }, node);
    }
}
