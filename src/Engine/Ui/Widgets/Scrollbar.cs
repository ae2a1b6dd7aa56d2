namespace Engine;

/// <summary>Shows which part of the content is visible, and lets the player scroll.</summary>
public sealed class Scrollbar : SlideControl
{
    float value = 1;

    [Authored]
    public bool IsVertical
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = true;

    /// <summary>Scroll position, from 0 (lower or left end) to 1 (upper or right end). Setting it raises <see cref="Changed"/>.</summary>
    [Authored] public float Value { get => value; set => Set(value, reports: true); }

    /// <summary>Visible fraction of the content; 1 if all of it is visible.</summary>
    public float Size
    {
        get;
        set
        {
            field = float.IsNaN(value) ? 1 : Math.Clamp(value, 0, 1);
            Show();
        }
    } = 1;

    /// <summary>Minimum length of the knob in UI units.</summary>
    [Authored] public float MinLength { get; set; } = 48;

    [Authored] public Action<float>? Changed { get; set; }

    private protected override int Axis => IsVertical ? 1 : 0;

    private protected override float KnobLength
        => Knob.OrNull()?.Parent is RectTransform track && track.Size[Axis] > 0 ? Math.Clamp(MinLength / track.Size[Axis], Size, 1) : Size;

    private protected override float Progress => value;

    public void SetQuietly(float newValue) => Set(newValue, reports: false);

    private protected override void MoveTo(float progress) => Value = progress;

    void Set(float newValue, bool reports)
    {
        var old = value;
        value = float.IsNaN(newValue) ? 0 : Math.Clamp(newValue, 0, 1);
        Show();
        if (reports && value != old) Changed?.Invoke(value);
    }
}
