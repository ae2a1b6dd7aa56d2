namespace Engine;

/// <summary>A widget that the player can use, unless it is switched off.</summary>
public abstract class Control : Component
{
    Graphic? picture;

    /// <summary>Whether it can be used by itself; groups above it may still forbid it.</summary>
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

    /// <summary>How much is seen of it while it is switched off itself.</summary>
    [Authored] public float DisabledAlpha { get; set; } = 0.45f;

    /// <summary>What shows its face; by default the graphic on the same object.</summary>
    [Authored]
    public Graphic? Picture
    {
        get => picture.OrNull() ?? Get<Graphic>();
        set => picture = value;
    }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Whether it can be used now.</summary>
    public bool IsUsable
    {
        get
        {
            if (!IsRunning || !Interactable) return false;
            for (var above = Object; above is not null; above = above.Parent)
                if (above.Get<Group>() is { IsRunning: true, Interactable: false }) return false;
            return true;
        }
    }

    /// <summary>How it is tinted with everything below it.</summary>
    internal virtual Color Tint => Color.White with { A = Interactable ? 1 : DisabledAlpha };

    protected override void OnDisabled() => PointerDispatcher.Forget(Object);
}
