namespace Kelto;

/// <summary>Scales an image so that it covers its parent completely and keeps its aspect ratio.</summary>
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
