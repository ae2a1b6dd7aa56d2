namespace Kelto.MainScene;

/// <summary>Animates the height of the workshop's fire and plays its sound.</summary>
public sealed class HearthFire : Component
{
    const float BreathSeconds = 0.45f, Low = 0.97f, High = 1.04f;

    protected override void OnEnabled()
    {
        Get<AudioSource>()!.Play();
        Transform.LocalScale = new Vector3(1, Low, 1);
        Transform.ScaleTo(new Vector3(1, High, 1), BreathSeconds).With(Ease.InOutSine).Repeat(backAndForth: true);
    }
}
