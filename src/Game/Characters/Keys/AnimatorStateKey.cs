namespace Kelto;

/// <summary>Something that happens at a time of a movement, once in every pass.</summary>
public class AnimatorStateKey
{
    /// <summary>In seconds; content mostly names a mark of the movement instead, such as "hit".</summary>
    [Authored] public float time;

    public Action? action;
    public bool isInvoked;

    public void Invoke()
    {
        if (isInvoked) return;
        isInvoked = true;
        action?.Invoke();
    }
}
