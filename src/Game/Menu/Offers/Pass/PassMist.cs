namespace Kelto.MainScene;

/// <summary>Mist that covers locked rewards of the pass.</summary>
public sealed class PassMist : Component
{
    const float Seconds = 0.5f, SecondsApart = 0.06f, Way = -120;

    Group Group => field ??= Object.GetOrAdd<Group>();

    /// <param name="isThere">True covers the rewards, false removes the mist.</param>
    /// <param name="turn">Position in the animation that removes the mist, counted from 0; null removes it at once.</param>
    public void Lie(bool isThere, int? turn)
    {
        Tweens.Stop(Group);
        Tweens.Stop(Object.Rect);
        if (!isThere && Object.ActiveSelf && turn is { } place)
        {
            Object.Rect.SlideXTo(Way, Seconds).After(place * SecondsApart);
            Group.FadeTo(0, Seconds).After(place * SecondsApart).Then(() => Object.ActiveSelf = false);
            return;
        }
        (Object.Rect.AnchoredPosition, Group.Alpha, Object.ActiveSelf) = (Object.Rect.AnchoredPosition with { X = 0 }, 1, isThere);
    }
}
