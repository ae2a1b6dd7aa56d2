/*
 * When the control shows the screen, Play downloads the movie assets, creates a player under
 * rootUI and starts it; the movie's end hides the screen through the control.
 */
namespace Kelto;

/// <summary>Screen that plays the trailer of the game and closes at its end.</summary>
public sealed class MovieUI : UIView<MovieUIControl>
{
    const string MovieName = "PV_720p";

    public override void Initialize(SceneObject? setRootUI, MovieUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        uiControl.ShowUIObserver.Register(() => Play());
        uiControl.HideUIObserver.Register(() => Hide(false));
        Hide(false);
    }

    async Task Play()
    {
        await AddressableTools.DownloadLabelsAsync("MovieResource", AddressableTools.LoadUIType.Full);
        MovieController? movie = null;
        await LoadUI.Cover(async () => movie = await Tools.InstantiateMovie(MovieName, rootUI, skip: true));
        // Attached before PlayClip, because a movie that failed to load ends as soon as it is
        // played.
        movie!.EndReachedAction += () => uiControl.HideUI(null);
        Show(false);
        movie.PlayClip();
    }
}
