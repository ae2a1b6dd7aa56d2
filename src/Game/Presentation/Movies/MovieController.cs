namespace Kelto;

/// <summary>Plays a movie on the full screen. If the player taps the movie, a dialog asks whether to skip it. The object is destroyed at the end.</summary>
public sealed class MovieController : Component
{
    [Authored] public MoviePlayer viderPlayer = null!;
    [Authored] public RawImage rawImage = null!;
    [Authored] public Button AnyKeyBtn = null!;

    /// <summary>Runs once when the movie has ended or was skipped.</summary>
    public Action? EndReachedAction;

    bool isSkip = true;

    /// <summary>Loads a movie. If that fails, the movie ends as soon as it is played.</summary>
    public async Task SetMovieClip(string clipName, bool skip)
    {
        viderPlayer.Movie = await AddressableTools.LoadAssetAsync<Movie>("Movie/" + clipName);
        viderPlayer.Speaker = AudioController.Instance?.GetBGMAudioSource();
        isSkip = skip;
    }

    public void PlayClip() => viderPlayer.Play();

    public void SkipMovie()
    {
        if (!isSkip || SystemUI.GetInstance() is not { } dialogs) return;
        viderPlayer.Pause();
        dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), Tools.GetSystemText(SystemText.SkipVideoOrNot), PVOver, viderPlayer.Resume);
    }

    protected override void OnCreated()
    {
        rawImage.Picture = viderPlayer.Picture;
        viderPlayer.Ended = PVOver;
        AnyKeyBtn.Clicked = SkipMovie;
    }

    // Keep the aspect ratio of the movie on every screen.
    protected override void OnLateUpdate()
    {
        var (available, movieSize) = (Object.Rect.Rect.Size, viderPlayer.Size);
        rawImage.Rect.Size = movieSize * MathF.Min(available.X / movieSize.X, available.Y / movieSize.Y);
    }

    void PVOver()
    {
        AudioController.Instance?.ReturnBGM();
        EndReachedAction?.Invoke();
        EndReachedAction = null;
        Object.Destroy();
    }
}
