namespace Engine;

/// <summary>Starts another state when all conditions are met.</summary>
/// <param name="Fade">Duration of the cross-fade in seconds. Null uses the duration of the new state.</param>
/// <param name="After">Number of cycles that the current state must have finished before.</param>
public sealed record Transition(string To, Condition[] Conditions, float? Fade = null, float After = 0);
