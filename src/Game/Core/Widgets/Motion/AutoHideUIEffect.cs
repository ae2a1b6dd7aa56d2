namespace Kelto;

/// <summary>
/// Hides the effects around an element of a scroll list while the element is not completely inside the visible area of the list. Masks cannot clip these
/// effects.
/// </summary>
public sealed class AutoHideUIEffect : Component
{
    [Authored] public RectTransform viewportRect = null!, detectedRect = null!;

    SceneObject[] targetEffects = [];

    public void SetupUI(SceneObject[]? targets) => targetEffects = targets ?? [];

    public void SetActive(bool enable) => Object.ActiveSelf = enable;

    protected override void OnLateUpdate()
    {
        var isInside = IsInView(detectedRect.Rect.Min) && IsInView(detectedRect.Rect.Max);
        foreach (var effect in targetEffects)
            if (effect.Exists()) effect.ActiveSelf = isInside;
    }

    bool IsInView(Vector2 corner)
    {
        var localPosition = viewportRect.ToLocal(detectedRect.ToWorld(new Vector3(corner, 0)));
        return viewportRect.Rect.Contains(new Vector2(localPosition.X, localPosition.Y));
    }
}
