namespace Kelto.ShopScene;

/// <summary>She sells what is in the shop. In each visit she says one thing, and leaves the player alone then.</summary>
public sealed class ShopKeeper : Component
{
    const string Seller = "yin-baishuo_full";
    const float SpeechSeconds = 2;

    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Animation scales = null!;

    float spoken;

    /// <summary>She looks up and weighs what the player looks at.</summary>
    public void Weigh()
    {
        picture.Mood = "smile";
        scales.Play();
    }

    protected override void OnStarted() => picture.Show(Seller).Forget();

    protected override void OnUpdate()
    {
        if (!LoadUI.HidesScreen) spoken += Clock.Delta;
        picture.Face?.Speak(spoken is > 0 and < SpeechSeconds);
    }
}
