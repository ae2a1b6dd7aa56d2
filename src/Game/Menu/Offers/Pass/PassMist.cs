namespace Kelto.MainScene;

/// <summary>Mist that covers the rewards of the battle pass that the player cannot claim yet.</summary>
public sealed class PassMist : Component
{
    const float FadeSeconds = 0.5f, SecondsBetweenItems = 0.06f, SlideDistance = -120;

    Group Group => field ??= Object.GetOrAdd<Group>();

    /// <param name="isCovered">True covers the rewards, false removes the mist.</param>
    /// <param name="animationOrder">Position in the animation that removes the mist, counted from 0; null removes it at once.</param>
    public void SetCovered(bool isCovered, int? animationOrder)
    {
        Tweens.Stop(Group);
        Tweens.Stop(Object.Rect);
        if (!isCovered && Object.ActiveSelf && animationOrder is { } index)
        {
            Object.Rect.SlideXTo(SlideDistance, FadeSeconds).After(index * SecondsBetweenItems);
            Group.FadeTo(0, FadeSeconds).After(index * SecondsBetweenItems).Then(() => Object.ActiveSelf = false);
            return;
        }
        (Object.Rect.AnchoredPosition, Group.Alpha, Object.ActiveSelf) = (Object.Rect.AnchoredPosition with { X = 0 }, 1, isCovered);
    }
}
