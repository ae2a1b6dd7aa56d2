namespace Kelto;

/// <summary>Base class for the kinds of tutorial pages: slides, narrator and tip.</summary>
public abstract class TutorialPageUIControl<TView> : UIControl<TView> where TView : UIView
{
    const float FadeSeconds = 0.5f;

    TaskCompletionSource page = new();

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        View.Initialize(this);
        ShowUIObserver.Register(() => View.Show(true, FadeSeconds));
        HideUIObserver.Register(() =>
        {
            // The view calls back before it is completely hidden. Finish the page a little later, because the next page may use the same view.
            var closedPage = page;
            View.Hide(true, FadeSeconds, () => MainThread.Post(() => closedPage.TrySetResult()));
        });
        View.Hide(false);
    }

    public void ShowImmediate() => View.Show(false);

    public void HideImmediate()
    {
        View.Hide(false);
        page.TrySetResult();
    }

    /// <summary>Shows a new page. The task ends when the page is closed, by the player or by the game.</summary>
    protected Task Open()
    {
        page = new TaskCompletionSource();
        ShowUI(null);
        return page.Task;
    }
}
