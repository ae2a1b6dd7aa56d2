namespace Kelto;

/// <summary>Gives what hangs on the upper edge of a panel more room between it where a tall screen makes the panel higher than it was drawn.</summary>
public sealed class Spread : Component
{
    /// <summary>For which the places were written.</summary>
    [Authored] public float height;

    float stretch = 1;

    protected override void OnEnabled() => Arrange();

    protected override void OnLateUpdate() => Arrange();

    void Arrange()
    {
        var wanted = MathF.Max(1, Object.Rect.Height / height);
        if (wanted == stretch) return;
        foreach (var part in Transform.Children.OfType<RectTransform>().Where(static part => part.AnchorMin.Y == 1))
            part.AnchoredPosition *= new Vector2(1, wanted / stretch);
        stretch = wanted;
    }
}
