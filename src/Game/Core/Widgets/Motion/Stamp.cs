namespace Kelto;

/// <summary>Lets something land on its place when it is shown.</summary>
public sealed class Stamp : Component
{
    [Authored] public float From = 1.6f, Seconds = 0.12f;

    protected override void OnEnabled()
    {
        Tweens.Stop(Transform);
        Transform.LocalScale = new Vector3(From);
        Transform.ScaleTo(1, Seconds).With(Ease.InCubic);
    }
}
