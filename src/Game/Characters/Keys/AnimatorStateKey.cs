namespace Kelto;

/// <summary>An event at a certain time of an animation. If the animation repeats, the event runs once in each repetition.</summary>
public class AnimatorStateKey
{
    /// <summary>
    /// Time in the animation at which the event runs, in seconds. Content files can also contain the name of a marker in the animation, such as "hit".
    /// </summary>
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
