namespace Kelto;

/// <summary>What a menu screen shows. It fades in and out as a whole.</summary>
public abstract class UIView : Component
{
    /// <summary>The seconds of a usual fade.</summary>
    public const float alphaSpeed = 0.3f;

    Tween? m_tween;

    // In its first frame a fade has not changed anything yet.
    bool IsFading => rootUI.ActiveSelf && m_tween is { IsAlive: true };

    /// <summary>What is shown and hidden: the object of the view itself, unless it was given another.</summary>
    protected SceneObject rootUI { get => field ?? Object; private protected set; }

    public bool activeInHierarchy => rootUI.ActiveInHierarchy;

    protected Group canvasGroup => field ??= rootUI.GetOrAdd<Group>();

    /// <summary>Takes up what is below its own object.</summary>
    public abstract void Initialize(UIControl control);

    /// <summary>The view takes input once it is all there.</summary>
    public virtual void Show(bool FadeIn, float duration = alphaSpeed)
    {
        if (rootUI.ActiveSelf && canvasGroup.Alpha == 1 && !IsFading) return;
        m_tween?.Stop();
        ShowUIEvent();
        canvasGroup.Alpha = FadeIn ? 0 : 1;
        if (FadeIn) m_tween = canvasGroup.FadeTo(1, duration).Then(() => EnableBlocksRaycasts(true));
        else EnableBlocksRaycasts(true);
    }

    /// <summary>The action belongs to the fade: without one, or where nothing is shown, it does not run.</summary>
    public virtual void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        if (!IsVisible() && !IsFading) return;
        m_tween?.Stop();
        EnableBlocksRaycasts(false);
        if (!FadeOut)
        {
            canvasGroup.Alpha = 0;
            HideUIEvent();
            return;
        }
        canvasGroup.Alpha = 1;
        m_tween = canvasGroup.FadeTo(0, duration).Then(() =>
        {
            completeAction?.Invoke();
            HideUIEvent();
        });
    }

    public virtual void Release()
    {
    }

    public bool IsVisible() => rootUI.ActiveSelf && canvasGroup.Alpha > 0;

    public bool IsInteractable() => canvasGroup.Interactable;

    public void EnableInteractable(bool enable) => canvasGroup.Interactable = enable;

    public bool IsBlocksRaycasts() => canvasGroup.BlocksHits;

    public void EnableBlocksRaycasts(bool enable) => canvasGroup.BlocksHits = enable;

    public void ShowUIEvent() => rootUI.ActiveSelf = true;

    public void HideUIEvent() => rootUI.ActiveSelf = false;
}

/// <inheritdoc cref="UIView"/>
/// <typeparam name="T">The controller that it belongs to.</typeparam>
public abstract class UIView<T> : UIView where T : UIControl
{
    protected T uiControl = null!;

    public sealed override void Initialize(UIControl control) => Initialize(Object, (T)control);

    public virtual void Initialize(SceneObject? setRootUI, T? setUIControl) => (rootUI, uiControl) = (setRootUI!, setUIControl!);
}
