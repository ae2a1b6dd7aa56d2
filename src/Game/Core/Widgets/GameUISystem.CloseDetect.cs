namespace Kelto;

/// <summary>
/// Closes a pop-up when the player taps outside it. Both the press and the release must be outside. Only one pop-up can be registered at a time.
/// </summary>
public sealed partial class GameUISystem
{
    List<RectTransform> detectRectList = [];
    Camera? detectCamera;
    Action? detectCloseAction;
    Func<bool>? isCovered;
    bool startDetect, hasDownFirst;

    /// <summary>Runs the action after the next tap anywhere.</summary>
    public void RegisterCloseDetect(Action? closeAction) => Detect(null, [], closeAction);

    public void RegisterCloseDetect(Camera? uiCamera, RectTransform? uiRect, Action? closeAction)
        => RegisterCloseDetect(uiCamera, uiRect is null ? null : [uiRect], closeAction);

    /// <summary>Runs the action after a tap outside all rectangles. If there are no rectangles, the previous registration remains.</summary>
    /// <param name="uiCamera">Camera that renders the rectangles; null if their canvas is displayed above everything.</param>
    /// <param name="isCovered">Returns true while something else covers the pop-up. Taps then do not close it. Null if nothing can cover it.</param>
    public void RegisterCloseDetect(Camera? uiCamera, List<RectTransform>? uiRects, Action? closeAction, Func<bool>? isCovered = null)
    {
        if (uiRects is not { Count: > 0 }) return;
        Detect(uiCamera, [.. uiRects], closeAction);
        this.isCovered = isCovered;
    }

    public void UnregisterCloseDetect() => (detectRectList, detectCloseAction, startDetect) = ([], null, false);

    /// <summary>Ends the registration of a pop-up. Does nothing if another pop-up was registered since then.</summary>
    public void UnregisterCloseDetect(RectTransform uiRect)
    {
        if (detectRectList.Contains(uiRect)) UnregisterCloseDetect();
    }

    /// <summary>Checks for a tap outside the pop-up. GameManager calls this method in every frame.</summary>
    public void ClickCloseDetection()
    {
        if (!startDetect) return;
        if (Input.WasPressed(Key.MouseLeft)) hasDownFirst = IsOutside();
        else if (Input.WasReleased(Key.MouseLeft) && hasDownFirst)
        {
            hasDownFirst = false;
            if (!IsOutside()) return;
            startDetect = false;
            detectCloseAction?.Invoke();
        }
    }

    // Starts to wait for a tap. The tap that has opened the pop-up must not close it, so only a tap that begins after this call counts.
    void Detect(Camera? camera, List<RectTransform> rects, Action? closeAction)
        => (detectCamera, detectRectList, detectCloseAction, isCovered, startDetect, hasDownFirst) = (camera, rects, closeAction, null, true, false);

    bool IsOutside() => isCovered?.Invoke() != true && !detectRectList.Exists(rect => rect.Exists() && rect.Contains(Input.Pointer, detectCamera));
}
