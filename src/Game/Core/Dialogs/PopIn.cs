namespace Kelto;

/// <summary>Enlarges its object quickly from 90 % to full size when it is shown.</summary>
public sealed class PopIn : Component
{
    protected override void OnEnabled()
    {
        Tweens.Stop(Transform);
        Transform.LocalScale = new Vector3(0.9f);
        Transform.ScaleTo(1, 0.2f).With(Ease.OutBack);
    }
}
