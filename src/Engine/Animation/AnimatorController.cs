namespace Engine;

public enum ParameterKind { Trigger, Bool, Int, Float }

/// <summary>A value that the code sets and the states go by.</summary>
public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Default = 0);

/// <summary>The states that an object can be in, how each moves it, and what leads from one to another.</summary>
public sealed class AnimatorController : EngineObject
{
    public AnimatorController(string name, params IEnumerable<AnimatorLayer> layers)
    {
        Name = name;
        Layers = [.. layers];
        Clips = [.. Layers.SelectMany(layer => layer.States).SelectMany(state => state.Motions).Select(motion => motion.Clip).Distinct()];
    }

    /// <summary>A later one lies over the earlier ones and moves only what its clips name.</summary>
    public AnimatorLayer[] Layers { get; }

    /// <summary>In the order of the states that play them.</summary>
    public AnimationClip[] Clips { get; }

    /// <summary>Those besides the triggers that every state has.</summary>
    public AnimatorParameter[] Parameters { get; init; } = [];

    public AnimationClip? Clip(string name) => Clips.FirstOrDefault(clip => clip.Name == name);
}
