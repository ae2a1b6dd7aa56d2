namespace Engine;

/// <summary>The states that an object can be in, how each moves it, and what leads from one to another.</summary>
public sealed class AnimatorController : EngineObject
{
    public AnimatorController(string name, params IEnumerable<AnimatorLayer> layers)
    {
        Name = name;
        Layers = [.. layers];
        AnimatorState[] states = [.. Layers.SelectMany(layer => layer.States)];
        Clips = [.. states.SelectMany(state => state.Motions).Select(motion => motion.Clip).Distinct()];
        Condition[] conditions = [.. states.SelectMany(state => state.Transitions).Concat(Layers.SelectMany(layer => layer.FromAny)).SelectMany(way => way.Conditions)];
        var calls = conditions.ToLookup(condition => condition.Comparison == Comparison.Called, condition => condition.Parameter);
        Triggers = states.Select(state => state.Name).Concat(calls[true]).ToHashSet();
        Values = states.SelectMany(state => state.BlendBy).Concat(calls[false]).ToHashSet();
    }

    /// <summary>A later one lies over the earlier ones and moves only what its clips name.</summary>
    public AnimatorLayer[] Layers { get; }

    /// <summary>In the order of the states that play them.</summary>
    public AnimationClip[] Clips { get; }

    /// <summary>The names of all states, and what transitions wait for besides.</summary>
    public IReadOnlySet<string> Triggers { get; }

    /// <summary>The numbers and switches that states and transitions go by.</summary>
    public IReadOnlySet<string> Values { get; }

    public AnimationClip? Clip(string name) => Array.Find(Clips, clip => clip.Name == name);
}
