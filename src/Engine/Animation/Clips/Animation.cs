namespace Engine;

/// <summary>Plays single clips on an object, without states.</summary>
public sealed class Animation : Component
{
    float time;

    /// <summary>The clips that <see cref="Play"/> can play by their names. If it is called without a name, it plays the first clip.</summary>
    [Authored] public List<AnimationClip> Clips { get; set; } = [];

    /// <summary>True to play the first clip each time the object is activated.</summary>
    [Authored] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>The current clip; null if none is playing.</summary>
    public AnimationClip? Playing { get; private set; }

    public AnimationClip? Clip(string name) => Clips.Find(clip => clip.Name == name);

    /// <summary>Plays a clip from its start. An unknown name is ignored.</summary>
    public void Play(string? name = null)
    {
        if ((name is null ? Clips.FirstOrDefault() : Clip(name)) is not { } clip) return;
        (Playing, time) = (clip, 0);
        clip.Sample(Object, 0);
    }

    /// <summary>Stops the clip. The object keeps its current pose.</summary>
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
