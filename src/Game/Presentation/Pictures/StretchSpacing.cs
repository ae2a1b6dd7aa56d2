namespace Kelto;

/// <summary>
/// Increases the vertical distances between the elements of a panel if the panel is higher than in its design. Only elements anchored to the upper edge move.
/// </summary>
public sealed class StretchSpacing : Component
{
    /// <summary>Height of the panel in its design, in UI units.</summary>
    [Authored] public float height;

    float stretch = 1;

    protected override void OnEnabled() => UpdatePositions();

    protected override void OnLateUpdate() => UpdatePositions();

    void UpdatePositions()
    {
        var newStretch = MathF.Max(1, Object.Rect.Height / height);
        if (newStretch == stretch) return;
        foreach (var part in Transform.Children.OfType<RectTransform>().Where(static part => part.AnchorMin.Y == 1))
            part.AnchoredPosition *= new Vector2(1, newStretch / stretch);
        stretch = newStretch;
    }
}
