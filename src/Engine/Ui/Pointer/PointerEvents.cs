/*
 * Passes calls from PointerDispatcher on to the delegate set for that event; a null delegate does
 * nothing. The dispatcher first asks HasListener, so the delegates decide whether a press, click,
 * drag or scroll stops here or goes on to a parent. The answer is computed anew each time.
 */
namespace Engine;

/// <summary>Lets other classes listen to the pointer events of an object. Events without a listener go to the parents.</summary>
public sealed class PointerEvents : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IDragBegin, IDrag, IDragEnd, IScroll
{
    [Authored] public Action<PointerEvent>? Down { get; set; }

    [Authored] public Action<PointerEvent>? Up { get; set; }

    [Authored] public Action<PointerEvent>? Clicked { get; set; }

    [Authored] public Action<PointerEvent>? Entered { get; set; }

    [Authored] public Action<PointerEvent>? Left { get; set; }

    [Authored] public Action<PointerEvent>? DragBegan { get; set; }

    [Authored] public Action<PointerEvent>? Dragged { get; set; }

    [Authored] public Action<PointerEvent>? DragEnded { get; set; }

    [Authored] public Action<PointerEvent>? Scrolled { get; set; }

    /// <summary>
    /// Afterwards HasListener is false for presses, clicks, drags and scrolling, so these pass to
    /// the parents.
    /// </summary>
    public void Clear() => Down = Up = Clicked = Entered = Left = DragBegan = Dragged = DragEnded = Scrolled = null;

    /// <summary>
    /// The dispatcher sends the release to the object that took the press, so Up alone must claim
    /// IPointerDown. It finds drag targets by IDrag only, so DragEnded alone must claim that.
    /// </summary>
    internal bool HasListener<T>() => typeof(T).Name switch
    {
        nameof(IPointerDown) => (Down ?? Up) is not null,
        nameof(IPointerClick) => Clicked is not null,
        nameof(IDrag) => (DragBegan ?? Dragged ?? DragEnded) is not null,
        nameof(IScroll) => Scrolled is not null,
        _ => true,
    };

    void IPointerDown.OnPointerDown(PointerEvent pointer) => Down?.Invoke(pointer);

    void IPointerUp.OnPointerUp(PointerEvent pointer) => Up?.Invoke(pointer);

    void IPointerClick.OnPointerClick(PointerEvent pointer) => Clicked?.Invoke(pointer);

    /// <summary>
    /// Sent without a search for a listener, so a null delegate blocks no parent.
    /// </summary>
    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => Entered?.Invoke(pointer);

    void IPointerExit.OnPointerExit(PointerEvent pointer) => Left?.Invoke(pointer);

    void IDragBegin.OnDragBegin(PointerEvent pointer) => DragBegan?.Invoke(pointer);

    void IDrag.OnDrag(PointerEvent pointer) => Dragged?.Invoke(pointer);

    void IDragEnd.OnDragEnd(PointerEvent pointer) => DragEnded?.Invoke(pointer);

    void IScroll.OnScroll(PointerEvent pointer) => Scrolled?.Invoke(pointer);
}
