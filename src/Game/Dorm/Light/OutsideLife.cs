namespace Kelto.DormScene;

/// <summary>Lets birds or fireflies be about in the view of the room, as it is day or night there.</summary>
public sealed class OutsideLife : Component
{
    /// <summary>So long after the last firefly has gone, others come.</summary>
    const float Pause = 2;

    float lastSeen;

    protected override void OnUpdate()
    {
        var (view, isNight) = (Object.Child(nameof(RoomPart.Background)), DormRenderSetting.GetInstance()?.nightSwitch == true);
        if (view?.Child("Effect_Day") is not { } day || view.Child("Effect_Night") is not { } night) return;
        var (now, other) = isNight ? (night, day) : (day, night);
        if (other.ActiveSelf || !now.ActiveSelf)
        {
            (other.ActiveSelf, now.ActiveSelf) = (false, true);
            Begin(now);
        }
        else if (now.GetAllBelow<ParticleSystem>().Exists(static air => air.IsPlaying)) lastSeen = Clock.Time;
        else if (Clock.Time - lastSeen > Pause) Begin(now);
    }

    void Begin(SceneObject life)
    {
        lastSeen = Clock.Time;
        foreach (var air in life.GetAllBelow<ParticleSystem>()) air.Play();
        life.GetBelow<Animator>()?.SetTrigger("FX");
    }
}
