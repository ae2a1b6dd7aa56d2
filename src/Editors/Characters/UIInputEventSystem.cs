namespace RTE.CharacterEditor;

/// <summary>Closes a menu that floats when the mouse is clicked beside it. It watches one at a time.</summary>
public sealed class UIInputEventSystem
{
    Camera? uiCamera;
    bool hasClickDown;
    Action? cancelClickAction;
    RectTransform? detectRect;

    public void Init()
    {
        uiCamera = Scenes.FindObject("UICamera")?.Get<Camera>();
        StopCancelClickDetect();
    }

    public void StartCancelClickDetect(RectTransform setRect, Action setAction) => (detectRect, cancelClickAction, hasClickDown) = (setRect, setAction, false);

    public void StopCancelClickDetect() => (detectRect, cancelClickAction) = (null, null);

    /// <summary>Each frame. The click has to begin and to end outside.</summary>
    public void Update()
    {
        if (cancelClickAction is not { } action || detectRect.OrNull() is not { } rect) return;
        var isInside = rect.Contains(Input.Pointer, uiCamera.OrNull());
        if (Input.WasPressed(Key.MouseLeft)) hasClickDown = !isInside;
        if (!Input.WasReleased(Key.MouseLeft)) return;
        var isClick = hasClickDown && !isInside;
        hasClickDown = false;
        if (!isClick) return;
        // What follows may open the next menu, and have it watched.
        StopCancelClickDetect();
        action();
    }
}
