namespace Engine;

/// <summary>Lets the player select a number between <see cref="Min"/> and <see cref="Max"/>.</summary>
public sealed class Slider : SlideControl
{
    float wanted;
    float value;

    [Authored]
    public float Min
    {
        get;
        set
        {
            field = value;
            SetQuietly(wanted);
        }
    }

    [Authored]
    public float Max
    {
        get;
        set
        {
            field = value;
            SetQuietly(wanted);
        }
    } = 1;

    /// <summary>The selected number. It is always between <see cref="Min"/> and <see cref="Max"/>. Setting it raises <see cref="Changed"/>.</summary>
    [Authored] public float Value { get => value; set => Set(value, reports: true); }

    /// <summary>A bar from the left end to the knob.</summary>
    [Authored]
    public RectTransform? Fill
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    [Authored] public Action<float>? Changed { get; set; }

    private protected override int Axis => 0;

    private protected override float KnobLength => 0;

    private protected override float Progress => Max > Min ? (value - Min) / (Max - Min) : 0;

    public void SetQuietly(float newValue) => Set(newValue, reports: false);

    private protected override void MoveTo(float progress) => Value = Min + progress * (Max - Min);

    private protected override void Show()
    {
        base.Show();
        if (Fill.Exists()) Fill.AnchorMax = Fill.AnchorMax with { X = Progress };
    }

    void Set(float newValue, bool reports)
    {
        wanted = newValue;
        var old = value;
        value = Math.Clamp(float.IsNaN(newValue) ? 0 : newValue, Min, Math.Max(Min, Max));
        Show();
        if (reports && value != old) Changed?.Invoke(value);
    }
}
