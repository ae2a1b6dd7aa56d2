namespace Kelto;

/// <summary>How planned routes and the places to land are drawn. How much of a line is not seen at its ends, and how long it fades in, are lengths.</summary>
public sealed class AnotherConfig
{
    public float An_PredictiveLineWidth = 0.05f, An_PredictiveLineTransparentWidth = 0.3f, An_PredictiveLineBlendWidth = 0.2f;

    /// <summary>A way to a place on which somebody can land, and to another.</summary>
    public Color An_WayColor = Color.White, An_BlockedWayColor = new(1, 0, 0);

    /// <summary>The shape of a unit at a place that it can reach, and at one that it cannot.</summary>
    public Color An_InGhostColor = new(0, 0, 1, 0.5f), An_InTintColor = new(0, 0, 1);
    public Color An_OutGhostColor = new(1, 0, 0, 0.5f), An_OutTintColor = new(1, 0, 0);

    public float An_ExploreSpeed = 0.5f;

    /// <summary>The shape of a target that will be thrown back, where it will hit something and where not.</summary>
    public Color An_HeavyHitColor = new(1, 0, 0), An_HeavyHitTintColor = new(1, 0, 0);
    public Color An_HeavyInitColor = new(1, 0, 0), An_HeavyInitTintColor = new(1, 0, 0);

    /// <summary>The hits of somebody of an element; those of others are white.</summary>
    public Dictionary<FiveElements, Color> An_HitColors = [];
}
