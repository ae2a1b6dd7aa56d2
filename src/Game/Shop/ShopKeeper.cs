namespace Kelto.ShopScene;

/// <summary>The shopkeeper. Her lips move once, for <see cref="SpeechSeconds"/>, when the shop opens.</summary>
public sealed class ShopKeeper : Component
{
    const string Seller = "yin-baishuo_full";
    const float SpeechSeconds = 2;

    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Animation scales = null!;

    float speakingTime;

    /// <summary>Lets the shopkeeper smile and use her scales when the player taps an item.</summary>
    public void ReactToTap()
    {
        picture.Mood = "smile";
        scales.Play();
    }

    protected override void OnStarted() => picture.Show(Seller).Forget();

    protected override void OnUpdate()
    {
        if (!LoadUI.HidesScreen) speakingTime += Clock.Delta;
        picture.Face?.Speak(speakingTime is > 0 and < SpeechSeconds);
    }
}
