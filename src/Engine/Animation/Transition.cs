namespace Engine;

/// <summary>A way to another state, open while all its conditions hold.</summary>
/// <param name="Fade">In seconds; null takes that of the state.</param>
/// <param name="After">How often the state must have run through before.</param>
public sealed record Transition(string To, Condition[] Conditions, float? Fade = null, float After = 0);

public enum Comparison { Is, IsNot, Above, Below }

/// <summary>Whether a parameter stands to a value in some way. A trigger is 1 until a transition has used it.</summary>
public readonly record struct Condition(string Parameter, Comparison Comparison, float Value)
{
    internal bool Holds(float value) => Comparison switch
    {
        Comparison.Is => value == Value,
        Comparison.IsNot => value != Value,
        Comparison.Above => value > Value,
        _ => value < Value,
    };
}
