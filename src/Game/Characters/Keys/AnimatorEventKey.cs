namespace Kelto;

/// <summary>An action that runs at a certain time of an animation.</summary>
public sealed class AnimatorEventKey(Action? action)
{
    public Action? animatorEvent = action;

    /// <summary>True if the action has already run. It is reset when the animation starts again.</summary>
    public bool IsInvoke { get; set; }

    public bool IsEventNull() => animatorEvent is null;

    public void InvokeAction()
    {
        animatorEvent?.Invoke();
        IsInvoke = true;
    }
}
