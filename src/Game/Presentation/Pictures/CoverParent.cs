namespace Kelto;

/// <summary>Scales an image so that it covers its parent completely and keeps its aspect ratio.</summary>
public sealed class CoverParent : Component
{
    protected override void OnEnabled() => UpdateScale();

    protected override void OnLateUpdate() => UpdateScale();

    void UpdateScale()
    {
        var ratio = ((RectTransform)Transform.Parent!).Size / Object.Rect.Size;
        Transform.LocalScale = new Vector3(MathF.Max(ratio.X, ratio.Y));
    }
}
