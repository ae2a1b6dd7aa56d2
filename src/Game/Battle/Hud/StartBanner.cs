namespace Kelto.BattleScene;

/// <summary>A band runs in from both sides, the great word lands on it, and its sword last.</summary>
public sealed class StartBanner : Component
{
    const float BandSeconds = 0.25f, LandSeconds = 0.2f, StaySeconds = 1, FadeSeconds = 0.3f, Falling = 1.6f;

    [Authored] public RectTransform band = null!, word = null!;
    [Authored] public Image glow = null!;

    public float Length => BandSeconds + LandSeconds + StaySeconds + FadeSeconds;

    public void Play()
    {
        Object.ActiveSelf = true;
        var group = Object.GetOrAdd<Group>();
        Tweens.Stop(group);
        group.Alpha = 1;
        band.LocalScale = new Vector3(0, 1, 1);
        word.LocalScale = Vector3.Zero;
        glow.Alpha = 0;
        band.ScaleTo(1, BandSeconds).With(Ease.OutCubic);
        Tweens.Value(Falling, 1, LandSeconds, size => word.LocalScale = new Vector3(size, size, 1)).With(Ease.OutBack).After(BandSeconds).For(word);
        glow.FadeTo(1, LandSeconds).After(BandSeconds);
        group.FadeTo(0, FadeSeconds).After(Length - FadeSeconds).Then(() => Object.ActiveSelf = false);
    }
}
