namespace Engine;

/// <summary>A way to another state, open while all its conditions hold.</summary>
/// <param name="Fade">In seconds; null takes that of the state.</param>
/// <param name="After">How often the state must have run through before.</param>
public sealed record Transition(string To, Condition[] Conditions, float? Fade = null, float After = 0);
