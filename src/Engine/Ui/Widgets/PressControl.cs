namespace Engine;

/// <summary>A control that is tapped. It gives way to the finger at once and springs back when that is gone.</summary>
public abstract class PressControl : Control, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    const float PressedSize = 0.96f;
    const float PressedBrightness = 0.84f;
    const float SpringSeconds = 0.12f;

    static readonly List<PressControl> springing = [];

    float depth;
    bool isHeld;

    /// <summary>Whether it grows smaller under the finger. What fills the screen or a frame would show its edges.</summary>
    [Authored] public bool Shrinks { get; set; } = true;

    /// <summary>Answers a tap while it cannot be used, so that it may say why.</summary>
    public Action? Refused { get; set; }

    /// <summary>How large it is drawn with everything below it.</summary>
    internal float DrawnSize => Shrinks ? 1 - (1 - PressedSize) * depth : 1;

    internal override Color Tint
    {
        get
        {
            var brightness = 1 - (1 - PressedBrightness) * depth;
            return base.Tint with { R = brightness, G = brightness, B = brightness };
        }
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        isHeld = IsUsable;
        if (isHeld) SetDepth(1);
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        isHeld = false;
        Spring();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable) Tap();
        else if (!Interactable) Refused?.Invoke();
    }

    public void OnPointerEnter(PointerEvent pointer)
    {
        if (isHeld) SetDepth(1);
    }

    public void OnPointerExit(PointerEvent pointer) => Spring();

    /// <summary>What a tap does.</summary>
    protected abstract void Tap();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        isHeld = false;
        SetDepth(0);
    }

    /// <summary>Moves on what springs back; by real time, as menus are used while the game stands still.</summary>
    internal static void StepSprings()
    {
        for (var i = springing.Count - 1; i >= 0; i--) springing[i].SetDepth(springing[i].depth - Clock.UnscaledDelta / SpringSeconds);
    }

    void Spring()
    {
        if (depth > 0 && !springing.Contains(this)) springing.Add(this);
    }

    void SetDepth(float value)
    {
        if (value is <= 0 or 1) springing.Remove(this);
        value = Math.Max(value, 0);
        if (depth == value) return;
        depth = value;
        Canvas.MarkChanged(Transform);
    }
}
