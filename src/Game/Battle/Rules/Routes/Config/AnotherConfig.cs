namespace Kelto;

/// <summary>
/// Settings for the display of planned paths and landing positions. The three widths are in world units: thickness of the line, length of its invisible ends,
/// and length over which it fades in.
/// </summary>
public sealed class AnotherConfig
{
    public float An_PredictiveLineWidth = 0.05f, An_PredictiveLineTransparentWidth = 0.3f, An_PredictiveLineBlendWidth = 0.2f;

    /// <summary>Color of a path to a free landing position, and of a path to a blocked one.</summary>
    public Color An_WayColor = Color.White, An_BlockedWayColor = new(1, 0, 0);

    /// <summary>Colors of the unit's preview at a position that it can reach (<c>An_In…</c>) and at one that it cannot reach (<c>An_Out…</c>).</summary>
    public Color An_InGhostColor = new(0, 0, 1, 0.5f), An_InTintColor = new(0, 0, 1);
    public Color An_OutGhostColor = new(1, 0, 0, 0.5f), An_OutTintColor = new(1, 0, 0);

    public float An_ExploreSpeed = 0.5f;

    /// <summary>Colors of the preview of a target after its knockback: with a collision (<c>An_HeavyHit…</c>) and without one (<c>An_HeavyInit…</c>).</summary>
    public Color An_HeavyHitColor = new(1, 0, 0), An_HeavyHitTintColor = new(1, 0, 0);
    public Color An_HeavyInitColor = new(1, 0, 0), An_HeavyInitTintColor = new(1, 0, 0);

    /// <summary>Color of the hits for each element of the attacker. Hits of all other units are white.</summary>
    public Dictionary<FiveElements, Color> An_HitColors = [];
}
