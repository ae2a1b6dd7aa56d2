namespace Kelto;

/// <summary>The controller of a menu screen. Its views display the screen.</summary>
public abstract class UIControl : Component
{
    public readonly ActionObserver ShowUIObserver = new();
    public readonly ActionObserver HideUIObserver = new();

    /// <summary>Arguments with which the screen was opened last; null if it had none.</summary>
    public EventArgs? uiEvent;

    /// <summary>Music of the screen. If the list is empty, the current music continues.</summary>
    [Authored(Optional = true)] public AudioClip[] bgm = [];

    bool active = true;

    /// <summary>The screen that opens when the player returns from this one; null if there is none.</summary>
    public UIControl? prevUI { get; set; }

    public virtual void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
    }

    /// <summary>Loads the data of the screen. Called once after each load of its scene.</summary>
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

/// <summary>The controller of a screen with a single view. The view is shown and hidden together with the screen.</summary>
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
