namespace Engine;

/// <summary>An animation that a puppet plays.</summary>
public sealed class PuppetTrack
{
    internal PuppetTrack(AnimationClip? clip, bool loops, float from) => (Clip, Loops, Time) = (clip, loops, from * (clip?.Length ?? 0));

    /// <summary>Null if the puppet does not know it; then it is over in the next frame.</summary>
    public AnimationClip? Clip { get; }

    public bool Loops { get; }

    /// <summary>In seconds, growing on over all passes.</summary>
    public float Time { get; private set; }

    /// <summary>The end of a pass, in seconds.</summary>
    public float Length => Clip?.Length ?? 0;

    public bool IsOver => !Loops && Time >= Length;

    /// <summary>Raised at the end of every pass.</summary>
    public event Action? Completed;

    /// <summary>Moves on and tells how many passes have ended.</summary>
    internal int Advance(float seconds)
    {
        if (IsOver && Time > 0) return 0;
        var before = Time;
        Time += seconds;
        return Clip is null || !Loops ? (IsOver ? 1 : 0) : (int)(Time / Length) - (int)(before / Length);
    }

    internal void Complete() => Completed?.Invoke();
}
