namespace Kelto;

/// <summary>A form in which pages of the lessons are shown.</summary>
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
            // The view tells of its end before it is gone, and the next page may need it.
            var left = page;
            View.Hide(true, FadeSeconds, () => MainThread.Post(() => left.TrySetResult()));
        });
        View.Hide(false);
    }

    public void ShowImmediate() => View.Show(false);

    public void HideImmediate()
    {
        View.Hide(false);
        page.TrySetResult();
    }

    /// <summary>Shows a new page. The task ends when it is gone, in whatever way.</summary>
    protected Task Open()
    {
        page = new TaskCompletionSource();
        ShowUI(null);
        return page.Task;
    }
}
