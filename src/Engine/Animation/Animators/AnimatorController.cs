namespace Engine;

/// <summary>States of an object, the clips that they play, and the transitions between them.</summary>
public sealed class AnimatorController : EngineObject
{
    public AnimatorController(string name, params IEnumerable<AnimatorLayer> layers)
    {
        Name = name;
        Layers = [.. layers];
        AnimatorState[] states = [.. Layers.SelectMany(layer => layer.States)];
        Clips = [.. states.SelectMany(state => state.Motions).Select(motion => motion.Clip).Distinct()];
        Condition[] conditions = [.. states.SelectMany(state => state.Transitions).Concat(Layers.SelectMany(layer => layer.FromAny)).SelectMany(transition => transition.Conditions)];
        var calls = conditions.ToLookup(condition => condition.Comparison == Comparison.TriggerIsSet, condition => condition.Parameter);
        Triggers = states.Select(state => state.Name).Concat(calls[true]).ToHashSet();
        Parameters = states.SelectMany(state => state.BlendBy).Concat(calls[false]).ToHashSet();
    }

    /// <summary>The layers of the controller. A later layer overrides earlier ones, but only the members that its clips animate.</summary>
    public AnimatorLayer[] Layers { get; }

    /// <summary>All clips, in the order of the states that play them.</summary>
    public AnimationClip[] Clips { get; }

    /// <summary>Names that can be set as triggers: those of all states, and triggers that transitions wait for.</summary>
    public IReadOnlySet<string> Triggers { get; }

    /// <summary>Names of the parameters that control blending and transitions. A parameter is a number, or a switch that is on or off.</summary>
    public IReadOnlySet<string> Parameters { get; }

    public AnimationClip? Clip(string name) => Array.Find(Clips, clip => clip.Name == name);
}
