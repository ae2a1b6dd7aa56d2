namespace Engine;

/// <summary>A group of states, of which one plays at a time. The first one plays at the start.</summary>
public sealed class AnimatorLayer(string name, params IEnumerable<AnimatorState> states)
{
    public string Name => name;

    public AnimatorState[] States { get; } = [.. states];

    /// <summary>Influence of this layer on the pose, from 0 to 1.</summary>
    public float Weight { get; init; } = 1;

    /// <summary>Transitions that can start in every state.</summary>
    public Transition[] FromAny { get; init; } = [];

    /// <summary>Returns a state by its name, or by its full name such as "Base Layer.Idle". Null if it does not exist.</summary>
    public AnimatorState? Find(string state)
    {
        foreach (var candidate in States)
            if (new StateInfo { Layer = Name, Name = candidate.Name }.IsNamed(state)) return candidate;
        return null;
    }
}
