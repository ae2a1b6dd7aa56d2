namespace Kelto;

/// <summary>Shrinks its object quickly to its normal size when it is shown, like a stamp that hits the paper. <c>From</c> is the scale at the start.</summary>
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
