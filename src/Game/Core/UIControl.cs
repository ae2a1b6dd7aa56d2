namespace Kelto;

/// <summary>The logic of a menu screen. Its views do the showing.</summary>
public abstract class UIControl : Component
{
    public readonly ActionObserver ShowUIObserver = new();
    public readonly ActionObserver HideUIObserver = new();

    /// <summary>What the screen was opened with last.</summary>
    public EventArgs? uiEvent;

    /// <summary>The music of the screen.</summary>
    [Authored(Optional = true)] public AudioClip[] bgm = [];

    bool active = true;

    /// <summary>The screen to return to.</summary>
    public UIControl? prevUI { get; set; }

    public virtual void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
    }

    /// <summary>Loads what the screen needs, once for each load of its scene.</summary>
    public virtual Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject) => MainThread.NextFrame();

    public virtual void ShowUI(EventArgs? e)
    {
        active = true;
        ShowUIObserver.Notify();
    }

    public virtual void HideUI(Action? completeAction)
    {
        active = false;
        HideUIObserver.Notify();
        completeAction?.Invoke();
    }

    public abstract void EnableInteractable(bool enable);

    public abstract void EnableBlocksRaycasts(bool enable);

    public bool IsVisible() => active;
}

/// <summary>The logic of a screen with one view, which comes and goes with it.</summary>
public abstract class UIControl<TView> : UIControl where TView : UIView
{
    protected abstract TView View { get; }

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        View.Initialize(this);
        ShowUIObserver.Register(() => View.Show(false));
        HideUIObserver.Register(() => View.Hide(false));
    }

    public override void EnableInteractable(bool enable) => View.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => View.EnableBlocksRaycasts(enable);
}
