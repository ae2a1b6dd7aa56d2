namespace Kelto;

/// <summary>What happens at a moment of a movement, for as many as want it.</summary>
public sealed class AnimatorEventKey(Action? action)
{
    public Action? animatorEvent = action;

    /// <summary>It has happened in this pass.</summary>
    public bool IsInvoke { get; set; }

    public bool IsEventNull() => animatorEvent is null;

    public void InvokeAction()
    {
        animatorEvent?.Invoke();
        IsInvoke = true;
    }
}
