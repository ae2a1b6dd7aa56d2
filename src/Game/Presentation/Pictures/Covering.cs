namespace Kelto;

/// <summary>Scales a painted scene as a whole, so that it covers the rectangle above it, whatever shape that has.</summary>
public sealed class Covering : Component
{
    protected override void OnEnabled() => Cover();

    protected override void OnLateUpdate() => Cover();

    void Cover()
    {
        var share = ((RectTransform)Transform.Parent!).Size / Object.Rect.Size;
        Transform.LocalScale = new Vector3(MathF.Max(share.X, share.Y));
    }
}
