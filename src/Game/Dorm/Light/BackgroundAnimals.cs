namespace Kelto.DormScene;

/// <summary>Shows birds or fireflies in the background view, depending on the time of day.</summary>
public sealed class BackgroundAnimals : Component
{
    /// <summary>Pause between the disappearance of the last bird or firefly and the next start of the particle effect, in seconds.</summary>
    const float Pause = 2;

    float lastPlaying;

    protected override void OnUpdate()
    {
        var (view, isNight) = (Object.Child(nameof(RoomPart.Background)), DormRenderSetting.GetInstance()?.nightSwitch == true);
        if (view?.Child("Effect_Day") is not { } day || view.Child("Effect_Night") is not { } night) return;
        var (current, other) = isNight ? (night, day) : (day, night);
        if (other.ActiveSelf || !current.ActiveSelf)
        {
            (other.ActiveSelf, current.ActiveSelf) = (false, true);
            Play(current);
        }
        else if (current.GetAllBelow<ParticleSystem>().Exists(static air => air.IsPlaying)) lastPlaying = Clock.Time;
        else if (Clock.Time - lastPlaying > Pause) Play(current);
    }

    void Play(SceneObject life)
    {
        lastPlaying = Clock.Time;
        foreach (var air in life.GetAllBelow<ParticleSystem>()) air.Play();
        life.GetBelow<Animator>()?.SetTrigger("FX");
    }
}
