namespace Engine;

/// <summary>Plays a movie into a texture. If the movie cannot be played, <see cref="Ended"/> is raised immediately.</summary>
public sealed class MoviePlayer : Component
{
    MovieDecoder? decoder;
    Texture? picture;
    Voice? voice;
    bool isPaused, hasStarted, pausedSpeaker;
    double time;
    int frame;

    [Authored]
    public Movie? Movie { get; set; }

    /// <summary>Size of the texture in pixels. A movie with other proportions gets black bars.</summary>
    [Authored]
    public Vector2 Size { get; set; } = new(1280, 720);

    /// <summary>The audio source that plays the sound track. Its other sounds pause until the movie ends.</summary>
    [Authored]
    public AudioSource? Speaker { get; set; }

    [Authored]
    public Action? Ended { get; set; }

    /// <summary>True after the first frame was shown.</summary>
    public bool HasPicture => frame > 0;

    public bool IsPlaying => decoder is not null && !isPaused;

    /// <summary>The texture with the current frame. It is black until the movie starts.</summary>
    public Texture Picture => picture ??= new Texture("Movie", (int)Size.X, (int)Size.Y, BlackPixels());

    /// <summary>Plays the movie from its start.</summary>
    public void Play()
    {
        Stop();
        decoder = new MovieDecoder(Movie?.Path ?? "", Size);
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    /// <summary>Stops the movie without raising <see cref="Ended"/>. The last frame stays visible.</summary>
    public void Stop()
    {
        decoder?.Dispose();
        decoder = null;
        if (voice is not null) voice.IsStopped = true;
        voice = null;
        if (pausedSpeaker) Speaker.OrNull()?.Resume();
        isPaused = hasStarted = pausedSpeaker = false;
        (time, frame) = (0, 0);
    }

    protected override void OnUpdate()
    {
        if (decoder is not { IsReady: true } || isPaused) return;
        if (hasStarted) time += Clock.RealDelta;
        else Begin(decoder);

        while (frame <= time * MovieDecoder.FrameRate && decoder.TryTake(Picture.Pixels, out var pixels))
        {
            Picture.SetPixels(pixels);
            frame++;
        }
        if (!decoder.IsOver || time * MovieDecoder.FrameRate < frame) return;

        if (frame == 0) Log.Warning($"The movie {Movie?.Name} cannot be played. {decoder.Problem}");
        Stop();
        Ended?.Invoke();
    }

    protected override void OnDisabled() => Stop();

    protected override void OnDestroyed() => picture?.Destroy();

    void Begin(MovieDecoder movieDecoder)
    {
        hasStarted = true;
        if (movieDecoder.Sound is not { } sound || Speaker.OrNull() is not { } speaker) return;
        pausedSpeaker = speaker.IsPlaying;
        speaker.Pause();
        voice = speaker.StartVoice(sound);
    }

    void SetPaused(bool value)
    {
        isPaused = value;
        if (voice is not null) voice.IsPaused = value;
    }

    byte[] BlackPixels()
    {
        var pixels = new byte[(int)Size.X * (int)Size.Y * 4];
        for (var i = 3; i < pixels.Length; i += 4) pixels[i] = 255;
        return pixels;
    }
}
