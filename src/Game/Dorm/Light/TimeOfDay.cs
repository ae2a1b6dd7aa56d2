namespace Kelto.DormScene;

/// <summary>Shows one object by day and another one at night. In scenes without a <see cref="DormRenderSetting"/>, it is always day.</summary>
public sealed class TimeOfDay : Component
{
    [Authored] public SceneObject? day, night;

    public void Show(bool isNight)
    {
        day.OrNull()?.ActiveSelf = !isNight;
        night.OrNull()?.ActiveSelf = isNight;
    }

    protected override void OnEnabled() => Show(DormRenderSetting.GetInstance()?.nightSwitch == true);
}
