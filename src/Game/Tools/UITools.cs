namespace Kelto;

/// <summary>Shows, hides and enables UI objects. It uses the <see cref="Group"/> component of the object and adds one if necessary.</summary>
public static partial class UITools
{
    /// <summary>Duration of a fade, in seconds.</summary>
    public const float alphaSpeed = 0.5f;

    /// <summary>Shows an object. A fade that is still running is completed first.</summary>
    public static void ShowUIObject(SceneObject uiObject, bool FadeIn, Action? i_onBeforeShow = null)
    {
        i_onBeforeShow?.Invoke();
        var group = GetUIObjectCanvasGroup(uiObject);
        Tweens.Complete(group);
        group.Interactable = group.BlocksHits = true;
        uiObject.ActiveSelf = true;
        group.Alpha = FadeIn ? 0 : 1;
        if (FadeIn) group.FadeTo(1, alphaSpeed);
    }

    /// <summary>Hides an object. Input is disabled at once.</summary>
    /// <param name="i_onComplete">Runs when the object is hidden, with or without a fade.</param>
    public static void HideUIObject(SceneObject uiObject, bool FadeOut, Action? i_onComplete = null)
    {
        var group = GetUIObjectCanvasGroup(uiObject);
        Tweens.Complete(group);
        group.Interactable = group.BlocksHits = false;
        if (!FadeOut)
        {
            Hide();
            return;
        }
        group.Alpha = 1;
        group.FadeTo(0, alphaSpeed).Then(Hide);

        void Hide()
        {
            uiObject.ActiveSelf = false;
            i_onComplete?.Invoke();
        }
    }

    public static Group GetUIObjectCanvasGroup(SceneObject uiObject) => uiObject.GetOrAdd<Group>();

    public static bool IsInteractable(SceneObject uiObject) => GetUIObjectCanvasGroup(uiObject).Interactable;

    public static void SetInteractable(SceneObject uiObject, bool i_interactable) => GetUIObjectCanvasGroup(uiObject).Interactable = i_interactable;
}
