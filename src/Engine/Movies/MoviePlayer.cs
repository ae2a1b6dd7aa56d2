namespace Engine;

/// <summary>Plays a movie into a texture. If the movie cannot be played, <see cref="Ended"/> is raised immediately.</summary>
public sealed class MoviePlayer : Component
{
    const int FrameRate = 30;

    MovieRenderer? renderer;
    byte[] nextPixels = [];
    Texture? picture;
    Voice? voice;
    bool isPaused, pausedSpeaker;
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
    public bool HasPicture { get; private set; }

    public bool IsPlaying => renderer is not null && !isPaused;

    /// <summary>The texture with the current frame. It is black until the movie starts.</summary>
    public Texture Picture => picture ??= new Texture("Movie", (int)Size.X, (int)Size.Y, BlackPixels());

    /// <summary>Completes when the next frame is rendered; null if no frame is due.</summary>
    public Task? Rendering { get; private set; }

    /// <summary>Plays the movie from its start.</summary>
    public void Play()
    {
        Stop();
        renderer = new MovieRenderer(Movie ?? new Movie("", [], [], null), Size);
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    /// <summary>Stops the movie without raising <see cref="Ended"/>. The last frame stays visible.</summary>
    public void Stop()
    {
        if (renderer is { } stopped) (Rendering ?? Task.CompletedTask).ContinueWith(_ => stopped.Dispose());
        // The last frame may still be rendered into these pixels, so the next movie needs others.
        (renderer, Rendering, nextPixels) = (null, null, []);
        if (voice is not null) voice.IsStopped = true;
        voice = null;
        if (pausedSpeaker) Speaker.OrNull()?.Resume();
        isPaused = pausedSpeaker = HasPicture = false;
        (time, frame) = (0, 0);
    }

    protected override void OnUpdate()
    {
        if (renderer is null || isPaused) return;
        if (HasPicture) time += Clock.RealDelta;
        if (Rendering is { IsCompleted: false }) return;
        if (Rendering is { IsCompletedSuccessfully: true }) ShowFrame();

        if (Rendering?.Exception is { } error) End(error.InnerException!.Message);
        else if (time >= renderer.Seconds) End(problem: HasPicture ? "" : "It is missing or empty.");
        else if (time * FrameRate >= frame) StartRendering(renderer);
    }

    protected override void OnDisabled() => Stop();

    protected override void OnDestroyed() => picture?.Destroy();

    /// <summary>Renders the frame for the current time on a background thread. A slow computer skips frames, so that picture and sound stay together.</summary>
    void StartRendering(MovieRenderer movieRenderer)
    {
        frame = (int)(time * FrameRate) + 1;
        if (nextPixels.Length != Picture.Pixels!.Length) nextPixels = new byte[Picture.Pixels.Length];
        var (frameTime, pixels) = (time, nextPixels);
        Rendering = Task.Run(() => movieRenderer.Render(frameTime, pixels));
    }

    void ShowFrame()
    {
        Rendering = null;
        var lastPixels = Picture.Pixels!;
        Picture.SetPixels(nextPixels);
        nextPixels = lastPixels;
        if (!HasPicture) StartSound();
        HasPicture = true;
    }

    void StartSound()
    {
        if (Movie?.Sound is not { } sound || Speaker.OrNull() is not { } speaker) return;
        pausedSpeaker = speaker.IsPlaying;
        speaker.Pause();
        voice = speaker.StartVoice(new AudioClip(Movie.Name, sound));
    }

    /// <param name="problem">The reason why the movie cannot be played; empty if it was played.</param>
    void End(string problem)
    {
        if (problem != "") Log.Warning($"The movie {Movie?.Name} cannot be played. {problem}");
        Stop();
        Ended?.Invoke();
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
