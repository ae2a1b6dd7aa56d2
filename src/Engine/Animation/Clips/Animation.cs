namespace Engine;

/// <summary>Plays single clips on its object, without states.</summary>
public sealed class Animation : Component
{
    float time;

    /// <summary>The first one plays if none is named.</summary>
    [Authored] public List<AnimationClip> Clips { get; set; } = [];

    /// <summary>Starts whenever the object is activated.</summary>
    [Authored] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>What is being played; null at rest.</summary>
    public AnimationClip? Playing { get; private set; }

    public AnimationClip? Clip(string name) => Clips.Find(clip => clip.Name == name);

    /// <summary>Starts from the beginning. An unknown name changes nothing.</summary>
    public void Play(string? name = null)
    {
        if ((name is null ? Clips.FirstOrDefault() : Clip(name)) is not { } clip) return;
        (Playing, time) = (clip, 0);
        clip.Sample(Object, 0);
    }

    /// <summary>Leaves everything as it is now.</summary>
    public void Stop() => Playing = null;

    protected override void OnEnabled()
    {
        if (PlaysAtOnce) Play();
    }

    protected override void OnAnimate()
    {
        if (Playing is not { } clip) return;
        var last = time;
        time += Clock.Delta;
        clip.Sample(Object, clip.Loops ? time % clip.Length : MathF.Min(time, clip.Length));
        if (!clip.Loops && time >= clip.Length) Playing = null;
        clip.CallEvents(Object, last / clip.Length, time / clip.Length);
    }
}
