namespace Engine;

/// <summary>Fades and switches everything on and below its object. Groups within groups add up.</summary>
public sealed class Group : Component
{
    float alpha = 1;
    bool blocksHits = true;

    [Authored]
    public float Alpha
    {
        get => alpha;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (alpha == value) return;
            alpha = value;
            Canvas.MarkChanged(Transform);
        }
    }

    /// <summary>Whether the widgets can be used. Others still do not get what is meant for them.</summary>
    [Authored] public bool Interactable { get; set; } = true;

    /// <summary>Whether pointers stop here; otherwise they reach what is behind.</summary>
    [Authored]
    public bool BlocksHits
    {
        get => blocksHits;
        set
        {
            if (blocksHits == value) return;
            blocksHits = value;
            Canvas.MarkChanged(Transform);
        }
    }

    protected override void OnEnabled() => Canvas.MarkChanged(Transform);

    protected override void OnDisabled() => Canvas.MarkChanged(Transform);
}
