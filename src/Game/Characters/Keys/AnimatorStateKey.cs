namespace Kelto;

/// <summary>Event at a time of an animation. It runs once in each cycle.</summary>
public class AnimatorStateKey
{
    /// <summary>Time in seconds. Content files can also contain the name of a marker in the animation, such as "hit".</summary>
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
