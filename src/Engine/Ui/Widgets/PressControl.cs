namespace Engine;

/// <summary>Base class of controls that react to taps. They shrink and darken while pressed, and spring back after the release.</summary>
public abstract class PressControl : Control, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    const float PressedScale = 0.96f;
    const float PressedBrightness = 0.84f;
    const float SpringSeconds = 0.12f;

    static readonly List<PressControl> springing = [];

    float pressDepth;
    bool isHeld;

    /// <summary>True to shrink while pressed. Controls that fill the screen or a frame should not shrink, because that would show their edges.</summary>
    [Authored] public bool Shrinks { get; set; } = true;

    /// <summary>Runs when the player taps the disabled control, for example to explain why it is disabled.</summary>
    public Action? DisabledTapped { get; set; }

    /// <summary>Current scale of the control and its children.</summary>
    internal float CurrentScale => Shrinks ? 1 - (1 - PressedScale) * pressDepth : 1;

    internal override Color Tint
    {
        get
        {
            var brightness = 1 - (1 - PressedBrightness) * pressDepth;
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
        SpringBack();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable) Tap();
        else if (!Interactable) DisabledTapped?.Invoke();
    }

    public void OnPointerEnter(PointerEvent pointer)
    {
        if (isHeld) SetDepth(1);
    }

    public void OnPointerExit(PointerEvent pointer) => SpringBack();

    /// <summary>Runs when the player taps the control.</summary>
    protected abstract void Tap();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        isHeld = false;
        SetDepth(0);
    }

    /// <summary>Animates controls that spring back after the release. Uses real time, because menus also work while the game is paused.</summary>
    internal static void StepSprings()
    {
        for (var i = springing.Count - 1; i >= 0; i--) springing[i].SetDepth(springing[i].pressDepth - Clock.UnscaledDelta / SpringSeconds);
    }

    void SpringBack()
    {
        if (pressDepth > 0 && !springing.Contains(this)) springing.Add(this);
    }

    void SetDepth(float value)
    {
        if (value is <= 0 or 1) springing.Remove(this);
        value = Math.Max(value, 0);
        if (pressDepth == value) return;
        pressDepth = value;
        Canvas.MarkChanged(Transform);
    }
}
