namespace Engine;

/// <summary>
/// A state and the clips that it plays. Setting a trigger with its name starts it from every other state. If it is already looping, the trigger has no effect.
/// </summary>
public sealed class AnimatorState(string name, params IEnumerable<Motion> motions)
{
    public string Name => name;

    /// <summary>The clips of the state. If there are several, the parameters in <see cref="BlendBy"/> decide how much of each is visible.</summary>
    public Motion[] Motions { get; } = [.. motions];

    /// <summary>Names of one or two parameters that decide how the clips of the state are blended.</summary>
    public string[] BlendBy { get; init; } = [];

    public float Speed { get; init; } = 1;

    /// <summary>Duration of the cross-fade from the previous state, in seconds.</summary>
    public float Fade { get; init; } = 0.1f;

    /// <summary>Name of the state that follows when this one ends. If it is null, the last pose stays.</summary>
    public string? Next { get; init; }

    public Transition[] Transitions { get; init; } = [];

    /// <summary>Code that runs while the state plays. Each animator uses its own copies.</summary>
    public StateBehaviour[] Behaviours { get; init; } = [];

    /// <summary>Returns the time of a clip marker in seconds from the start of the state, at the state's speed. Null if the marker does not exist.</summary>
    public float? GetMarkerTime(string marker, int number = 1) => Motions.Length > 0 ? Motions[0].Clip.GetMarkerTime(marker, number) / Speed : null;

    public bool Loops => Motions.Length > 0 && Motions[0].Clip.Loops;
}

/// <summary>A clip of a state, and the values of the blend parameters at which only this clip is visible.</summary>
public readonly record struct Motion(AnimationClip Clip, Vector2 At = default)
{
    public static implicit operator Motion(AnimationClip clip) => new(clip);
}
