namespace Kelto;

/// <summary>Action for an event of an animation.</summary>
public sealed class AnimatorEventKey(Action? action)
{
    public Action? animatorEvent = action;

    /// <summary>True if the event has run in the current cycle.</summary>
    public bool IsInvoke { get; set; }

    public bool IsEventNull() => animatorEvent is null;

    public void InvokeAction()
    {
        animatorEvent?.Invoke();
        IsInvoke = true;
    }
}
