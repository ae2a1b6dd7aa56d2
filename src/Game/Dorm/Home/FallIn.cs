namespace Kelto.DormScene;

/// <summary>Lets a board that hangs by its upper edge fall into its place when it is shown.</summary>
public sealed class FallIn : Component
{
    const float Degrees = -80, Seconds = 0.3f;

    float age;

    protected override void OnEnabled()
    {
        age = 0;
        Turn();
    }

    protected override void OnUpdate()
    {
        if (age >= Seconds || LoadUI.HidesScreen) return;
        age += Clock.UnscaledDelta;
        Turn();
    }

    void Turn() => Transform.LocalAngles = new Vector3(Degrees * (1 - Ease.OutBack.At(Math.Min(age / Seconds, 1))), 0, 0);
}
