namespace Kelto.Editors;

/// <summary>A block in the graph of a story. It shows the text, background and speaker of its line.</summary>
public sealed class PlotBlock : Component
{
    readonly LatestLoad speaker = new(), ground = new();
    string shownSpeaker = "", shownPlace = "";

    [Authored] public Image frame = null!;
    [Authored] public Image place = null!;
    [Authored] public Image picture = null!;
    [Authored] public Text number = null!;
    [Authored] public Text words = null!;
    [Authored] public Sprite usualFrame = null!;
    [Authored] public Sprite chosenFrame = null!;

    /// <param name="drawing">Beginning of the names of the speaker's pictures; empty if the speaker is not visible.</param>
    public void Show(string text, string drawing, string background, bool isChosen)
    {
        words.Value = text;
        frame.Sprite = isChosen ? chosenFrame : usualFrame;
        if (shownSpeaker != drawing) Load(speaker, picture, shownSpeaker = drawing, "_card");
        if (shownPlace != background) Load(ground, place, shownPlace = background, "");
    }

    static void Load(LatestLoad latest, Image image, string name, string view)
    {
        image.Sprite = null;
        if (name != "" && Assets.Has<Sprite>(name + view)) latest.Run(Assets.Load<Sprite>(name + view), sprite => image.Sprite = sprite).Forget();
        else latest.Cancel();
    }
}
