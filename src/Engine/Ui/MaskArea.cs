namespace Engine;

/// <summary>Base class of masks, which hide parts of all children. The effects of nested masks are combined.</summary>
public abstract class MaskArea : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The next mask among the parents; null if there is none.</summary>
    public MaskArea? ParentMask { get; internal set; }

    /// <summary>Data that the renderer caches for this mask.</summary>
    internal ClipRegion? Clip { get; set; }

    protected override void OnEnabled() => Canvas.MarkChanged(Transform);

    protected override void OnDisabled() => Canvas.MarkChanged(Transform);
}
