namespace Kelto;

/// <summary>A slide that fades in and out without moving. Nothing in the game uses it.</summary>
public sealed class SlideObject(SceneObject slide, Group? group) : BaseUIStruct(slide)
{
    public void FadeIn(float endValue, float duration)
    {
        if (!group.Exists()) return;
        group.Alpha = 0;
        SetActive(true);
        group.FadeTo(endValue, duration);
    }

    public void FadeOut(float endValue, float duration) => group.OrNull()?.FadeTo(endValue, duration).Then(() => SetActive(false));
}
