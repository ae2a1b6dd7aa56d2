namespace Engine;

/// <summary>States of which one holds at a time. The first one is where it begins.</summary>
public sealed class AnimatorLayer(string name, params IEnumerable<AnimatorState> states)
{
    public string Name => name;

    public AnimatorState[] States { get; } = [.. states];

    /// <summary>How much of it shows over the layers below.</summary>
    public float Weight { get; init; } = 1;

    /// <summary>What can happen in every state.</summary>
    public Transition[] FromAny { get; init; } = [];

    /// <summary>By its name or by the whole path.</summary>
    public AnimatorState? Find(string state)
    {
        foreach (var known in States)
            if (new StateInfo { Layer = Name, Name = known.Name }.IsNamed(state)) return known;
        return null;
    }
}
