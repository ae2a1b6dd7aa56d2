namespace Kelto.BattleScene;

/// <summary>Shows the title of the battle on a wide brush stroke across the screen.</summary>
public sealed class StartBanner : Component
{
    const float BandSeconds = 0.16f, LandSeconds = 0.18f, StaySeconds = 0.35f, FadeSeconds = 0.3f, Falling = 1.6f;

    [Authored] public RectTransform word = null!;
    [Authored] public Image band = null!, glow = null!;

    /// <summary>Time for which the banner stays on the screen before it may fade out, in seconds.</summary>
    public float Length => BandSeconds + LandSeconds + StaySeconds;

    public void Play()
    {
        Object.ActiveSelf = true;
        var group = Object.GetOrAdd<Group>();
        Tweens.Stop(group);
        group.Alpha = 1;
        band.FillAmount = 0;
        word.LocalScale = Vector3.Zero;
        glow.Alpha = 0;
        band.FillTo(1, BandSeconds).With(Ease.OutCubic);
        Tweens.Value(Falling, 1, LandSeconds, size => word.LocalScale = new Vector3(size, size, 1)).With(Ease.OutBack).After(BandSeconds).For(word);
        glow.FadeTo(1, LandSeconds).After(BandSeconds);
    }

    /// <summary>Fades the banner out. The battle continues during the animation.</summary>
    public void Leave() => Object.GetOrAdd<Group>().FadeTo(0, FadeSeconds).Then(() => Object.ActiveSelf = false);
}
