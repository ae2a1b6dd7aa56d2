namespace Kelto.MainScene;

/// <summary>Lies over what is still ahead, or is not open.</summary>
public sealed class PassMist : Component
{
    const float Seconds = 0.5f, SecondsApart = 0.06f, Way = -120;

    Group Group => field ??= Object.GetOrAdd<Group>();

    /// <param name="turn">Where it does not lie any more, it blows away when its turn comes. Without one it is gone.</param>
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
