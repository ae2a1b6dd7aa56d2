namespace Engine;

/// <summary>Base class of UI elements that the player can use.</summary>
public abstract class Control : Component
{
    Graphic? picture;

    /// <summary>True if the player can use the control. A parent <see cref="Group"/> can disable it, too.</summary>
    [Authored]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Canvas.MarkChanged(Transform);
        }
    } = true;

    /// <summary>Opacity of the control while it is disabled, from 0 to 1.</summary>
    [Authored] public float DisabledAlpha { get; set; } = 0.45f;

    /// <summary>The main image of the control; by default the UI element on the same object.</summary>
    [Authored]
    public Graphic? Picture
    {
        get => picture.OrNull() ?? Get<Graphic>();
        set => picture = value;
    }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>True if neither the control itself nor a parent group is disabled.</summary>
    public bool IsUsable
    {
        get
        {
            if (!IsRunning || !Interactable) return false;
            for (var ancestor = Object; ancestor is not null; ancestor = ancestor.Parent)
                if (ancestor.Get<Group>() is { IsRunning: true, Interactable: false }) return false;
            return true;
        }
    }

    /// <summary>Factor for the colors of the control and its children.</summary>
    internal virtual Color Tint => Color.White with { A = Interactable ? 1 : DisabledAlpha };

    protected override void OnDisabled() => PointerDispatcher.CancelPress(Object);
}
