namespace Kelto;

/// <summary>Closes the one pop-up that wants it when the player taps beside it: both the press and the lifting must be outside.</summary>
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

    /// <summary>Runs the action after a tap beside all rectangles. Without any, what was registered before stays.</summary>
    /// <param name="uiCamera">The one that draws them; null where they are drawn over everything.</param>
    /// <param name="isCovered">Whether something lies over the pop-up, to which taps belong meanwhile.</param>
    public void RegisterCloseDetect(Camera? uiCamera, List<RectTransform>? uiRects, Action? closeAction, Func<bool>? isCovered = null)
    {
        if (uiRects is not { Count: > 0 }) return;
        Detect(uiCamera, [.. uiRects], closeAction);
        this.isCovered = isCovered;
    }

    public void UnregisterCloseDetect() => (detectRectList, detectCloseAction, startDetect) = ([], null, false);

    /// <summary>Unless another pop-up has registered meanwhile.</summary>
    public void UnregisterCloseDetect(RectTransform uiRect)
    {
        if (detectRectList.Contains(uiRect)) UnregisterCloseDetect();
    }

    /// <summary>The game's root calls it in every frame.</summary>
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

    // A pop-up that opens with the tap that would have closed the one before must not go with it.
    void Detect(Camera? camera, List<RectTransform> rects, Action? closeAction)
        => (detectCamera, detectRectList, detectCloseAction, isCovered, startDetect, hasDownFirst) = (camera, rects, closeAction, null, true, false);

    bool IsOutside() => isCovered?.Invoke() != true && !detectRectList.Exists(rect => rect != null && rect.Contains(Input.Pointer, detectCamera));
}
