namespace Kelto;

/// <summary>A panel that a scene has only once. Other code finds it by its type, with <see cref="Core.GetUI"/>.</summary>
public abstract class IUserInterface
{
    protected SceneObject? rootUI;
    protected RectTransform? uiRect;

    public bool IsVisible { get; private set; }

    public bool ActiveInHierarchy => rootUI.OrNull()?.ActiveInHierarchy ?? false;

    public virtual Task Initialize(SceneObject setRootUI)
    {
        rootUI = setRootUI;
        return Task.CompletedTask;
    }

    public virtual void Show(bool FadeIn) => UITools.ShowUIObject(rootUI!, FadeIn, () => IsVisible = true);

    public virtual void Hide(bool FadeOut) => UITools.HideUIObject(rootUI!, FadeOut, HideUIEvent);

    /// <summary>Called when the panel is hidden, after its fade-out.</summary>
    public virtual void HideUIEvent() => IsVisible = false;

    public virtual void Release()
    {
    }

    /// <summary>Called by the scene manager for panels that need regular updates.</summary>
    public virtual void Update()
    {
    }

    public bool IsInteractable() => UITools.IsInteractable(rootUI!);

    public void EnableInteractable(bool enable) => UITools.SetInteractable(rootUI!, enable);

    public RectTransform? GetRectTransform() => uiRect;
}
