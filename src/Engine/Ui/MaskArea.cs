namespace Engine;

/// <summary>Hides parts of everything below its object. Masks within masks add up.</summary>
public abstract class MaskArea : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The next mask toward the root.</summary>
    public MaskArea? Outer { get; internal set; }

    /// <summary>What the drawing keeps of it.</summary>
    internal Clip? Clip { get; set; }

    protected override void OnEnabled() => Canvas.MarkChanged(Transform);

    protected override void OnDisabled() => Canvas.MarkChanged(Transform);
}
