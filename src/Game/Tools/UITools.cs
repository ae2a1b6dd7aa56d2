namespace Kelto;

/// <summary>Shows, hides and switches interface objects through the group on them, which is added where there is none.</summary>
public static partial class UITools
{
    /// <summary>The seconds of a fade.</summary>
    public const float alphaSpeed = 0.5f;

    /// <summary>Whatever still fades there is finished first, completion included.</summary>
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

    /// <summary>Takes no more input at once. The action runs with or without a fade.</summary>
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
