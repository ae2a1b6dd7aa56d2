using Kelto.Editors.Plots;

namespace Kelto.Editors;

public sealed partial class InfoMenuFunction
{
    const string NamePlate = "PharagraphsID/General/Name";

    /// <summary>Whose texts stand beside their numbers.</summary>
    public Story? story;

    /// <summary>Where numbers of texts are, each with a field for the text itself beside it.</summary>
    static readonly string[] numbers =
        [General, .. TalkEditorTools.Personalities.Select(static one => $"PharagraphsID/{one.Part}/InputField"), .. TalkEditorTools.Options.Select(static option => $"Select{option}/InputField")];

    /// <summary>Shows what the numbers say, and of files the names that are kept, but for what is being written.</summary>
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
                // A text is one row of its file, however many it takes on the screen.
                if (Field(WordsOf(path)).Value.Contains('\n')) Field(WordsOf(path)).Value = Field(WordsOf(path)).Value.Replace("\n", "");
                else Rewrite(path, Find(path) with { Text = Field(WordsOf(path)).Value }, node);
            });
        OnText(NamePlate, node => Rewrite(General, Find(General) with { Name = Field(NamePlate).Value }, node));
    }

    static string WordsOf(string number) => number.Replace("/InputField", "/Words");

    Words Find(string path) => IsNumber(Field(path).Value, out var number) && story?.Find(number) is { } words ? words : new Words("", "");

    /// <summary>A text of another scene is not changed there: it becomes a new one of this scene.</summary>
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
        // Unlike where a number is typed, whoever of the team is on the stage stays there.
        Field(General).SetQuietly($"{now}");
        if (now != number) SetGeneralID(node, now);
    }

    /// <summary>Her name plate goes with whoever speaks, unless it shows another name.</summary>
    void FollowSpeaker(Pharagraphs node, string? before)
    {
        if (story?.Find(node.pharagraphsID) is { } words && words.Name == before && story.FindSpeaker(node) is var now && now != before)
            Rewrite(General, words with { Name = now }, node);
    }
}
