namespace Engine;

/// <summary>An animation that a puppet is playing.</summary>
public sealed class PuppetTrack
{
    internal PuppetTrack(AnimationClip? clip, bool loops, float from) => (Clip, Loops, Time) = (clip, loops, from * (clip?.Length ?? 0));

    /// <summary>The clip that is playing. Null if the puppet has no animation with the requested name; the track then ends in the next frame.</summary>
    public AnimationClip? Clip { get; }

    public bool Loops { get; }

    /// <summary>Seconds since the start of the animation. If it loops, the time continues to increase in each further cycle.</summary>
    public float Time { get; private set; }

    /// <summary>Duration of one cycle in seconds.</summary>
    public float Length => Clip?.Length ?? 0;

    public bool IsOver => !Loops && Time >= Length;

    /// <summary>Raised at the end of each cycle.</summary>
    public event Action? Completed;

    /// <summary>Advances the time, and returns how many cycles have ended.</summary>
    internal int Advance(float seconds)
    {
        if (IsOver && Time > 0) return 0;
        var previousTime = Time;
        Time += seconds;
        return Clip is null || !Loops ? (IsOver ? 1 : 0) : (int)(Time / Length) - (int)(previousTime / Length);
    }

    internal void Complete() => Completed?.Invoke();
}
