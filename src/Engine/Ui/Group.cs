namespace Engine;

/// <summary>Sets the opacity of an object with all its children, and whether they react to taps. The effects of nested groups are combined.</summary>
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

    /// <summary>False disables all controls. They still stop taps, so that elements behind them do not receive them.</summary>
    [Authored] public bool Interactable { get; set; } = true;

    /// <summary>False lets taps pass through to the elements behind the group.</summary>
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
