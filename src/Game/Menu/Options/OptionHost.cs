namespace Kelto.MainScene;

/// <summary>A companion next to the options, who explains the option that the player has just changed.</summary>
public sealed class OptionHost : Component
{
    const float SecondsPerCharacter = 0.06f;

    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Text words = null!;
    [Authored] public SlideIn arrival = null!;

    float speakingTime;

    public void Greet(string name, string greeting)
    {
        picture.Show($"{name}_full").Forget();
        Say(greeting);
    }

    public void Say(string text)
    {
        if (words.Value == text) return;
        words.Value = text;
        // The last character of the text determines her facial expression.
        picture.Mood = text.EndsWith('！') ? "joy" : text.EndsWith('？') ? "wry" : "smile";
        arrival.Enter();
        speakingTime = SecondsPerCharacter * text.Length;
    }

    protected override void OnUpdate()
    {
        if (speakingTime > 0) speakingTime -= Clock.UnscaledDelta;
        picture.Face?.Speak(speakingTime > 0);
    }
}
