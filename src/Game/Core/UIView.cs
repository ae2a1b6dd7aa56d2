namespace Kelto;

/// <summary>The visible part of a menu screen. The whole view fades in and out together.</summary>
public abstract class UIView : Component
{
    /// <summary>Default duration of a fade, in seconds.</summary>
    public const float alphaSpeed = 0.3f;

    Tween? m_tween;

    // True during a fade. IsVisible is not enough to find this out: it is still false in the first frame of a fade-in, when alpha is 0.
    bool IsFading => rootUI.ActiveSelf && m_tween is { IsAlive: true };

    /// <summary>The object that is shown and hidden: the object of this view, unless <c>Initialize</c> has set another one.</summary>
    protected SceneObject rootUI { get => field ?? Object; private protected set; }

    public bool activeInHierarchy => rootUI.ActiveInHierarchy;

    protected Group canvasGroup => field ??= rootUI.GetOrAdd<Group>();

    /// <summary>Initializes the view for its controller. <see cref="Show"/> and <see cref="Hide"/> then apply to the scene object of this component.</summary>
    public abstract void Initialize(UIControl control);

    /// <summary>Shows the view. The view takes input when the fade-in has ended.</summary>
    /// <param name="duration">Duration of the fade-in, in seconds.</param>
    public virtual void Show(bool FadeIn, float duration = alphaSpeed)
    {
        if (rootUI.ActiveSelf && canvasGroup.Alpha == 1 && !IsFading) return;
        m_tween?.Stop();
        ShowUIEvent();
        canvasGroup.Alpha = FadeIn ? 0 : 1;
        if (FadeIn) m_tween = canvasGroup.FadeTo(1, duration).Then(() => EnableBlocksRaycasts(true));
        else EnableBlocksRaycasts(true);
    }

    /// <summary>Hides the view.</summary>
    /// <param name="duration">Duration of the fade-out, in seconds.</param>
    /// <param name="completeAction">Runs after the fade-out. It does not run without a fade-out, or if the view is already hidden.</param>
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

/// <summary>Base class for views that know the type of their controller.</summary>
/// <typeparam name="T">Type of the controller.</typeparam>
public abstract class UIView<T> : UIView where T : UIControl
{
    protected T uiControl = null!;

    public sealed override void Initialize(UIControl control) => Initialize(Object, (T)control);

    public virtual void Initialize(SceneObject? setRootUI, T? setUIControl) => (rootUI, uiControl) = (setRootUI!, setUIControl!);
}
