namespace Kelto.DormScene;

/// <summary>Swings a hanging sign down from its upper edge when it is shown.</summary>
public sealed class SwingIn : Component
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
