namespace Kelto.MainScene;

/// <summary>A companion next to the options, who explains the option that the player has just changed.</summary>
public sealed class OptionHost : Component
{
    const float SecondsPerCharacter = 0.06f;

    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Text speechText = null!;
    [Authored] public SlideIn slideIn = null!;

    float speakingTime;

    public void Greet(string name, string greeting)
    {
        picture.Show($"{name}_full").Forget();
        Say(greeting);
    }

    public void Say(string text)
    {
        if (speechText.Value == text) return;
        speechText.Value = text;
        // The last character of the text determines her facial expression.
        picture.Mood = text.EndsWith('！') ? "joy" : text.EndsWith('？') ? "wry" : "smile";
        slideIn.Enter();
        speakingTime = SecondsPerCharacter * text.Length;
    }

    protected override void OnUpdate()
    {
        if (speakingTime > 0) speakingTime -= Clock.UnscaledDelta;
        picture.Face?.Speak(speakingTime > 0);
    }
}
