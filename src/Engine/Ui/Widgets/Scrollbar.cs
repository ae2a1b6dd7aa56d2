namespace Engine;

/// <summary>Shows which part of something is seen, and moves there.</summary>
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

    /// <summary>From 0 at the bottom or left to 1 at the top or right. Setting it reports a change.</summary>
    [Authored] public float Value { get => value; set => Set(value, reports: true); }

    /// <summary>How much of the whole is seen; 1 is all.</summary>
    public float Size
    {
        get;
        set
        {
            field = float.IsNaN(value) ? 1 : Math.Clamp(value, 0, 1);
            Show();
        }
    } = 1;

    /// <summary>Below that the knob does not shrink, in units.</summary>
    [Authored] public float LeastLength { get; set; } = 48;

    [Authored] public Action<float>? Changed { get; set; }

    private protected override int Axis => IsVertical ? 1 : 0;

    private protected override float KnobLength
        => Knob.OrNull()?.Parent is RectTransform way && way.Size[Axis] > 0 ? Math.Clamp(LeastLength / way.Size[Axis], Size, 1) : Size;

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
