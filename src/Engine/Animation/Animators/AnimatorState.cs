namespace Engine;

/// <summary>
/// A state with the movement that it plays. A trigger of its own name enters it from anywhere;
/// while it loops already, that changes nothing.
/// </summary>
public sealed class AnimatorState(string name, params IEnumerable<Motion> motions)
{
    public string Name => name;

    /// <summary>Several are mixed by the parameters that <see cref="BlendBy"/> names.</summary>
    public Motion[] Motions { get; } = [.. motions];

    /// <summary>One parameter or two.</summary>
    public string[] BlendBy { get; init; } = [];

    public float Speed { get; init; } = 1;

    /// <summary>The seconds in which it takes over from the state before.</summary>
    public float Fade { get; init; } = 0.1f;

    /// <summary>Where it goes by itself at its end.</summary>
    public string? Next { get; init; }

    public Transition[] Transitions { get; init; } = [];

    /// <summary>Every animator takes a copy, with the values that are authored.</summary>
    public StateBehaviour[] Behaviours { get; init; } = [];

    /// <summary>The seconds of the state, at its own speed, at which a mark of its clip comes; see <see cref="AnimationClip.TimeOf"/>.</summary>
    public float? TimeOf(string mark, int number = 1) => Motions.Length > 0 ? Motions[0].Clip.TimeOf(mark, number) / Speed : null;

    public bool Loops => Motions.Length > 0 && Motions[0].Clip.Loops;
}

/// <summary>A clip, and the values at which it alone is seen.</summary>
public readonly record struct Motion(AnimationClip Clip, Vector2 At = default)
{
    public static implicit operator Motion(AnimationClip clip) => new(clip);
}
