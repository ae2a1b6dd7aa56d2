namespace Kelto;

/// <summary>
/// Runs events at their times in an animation, for example sounds. All events have the same type. <see cref="InitKeyActions"/> sets what happens at an event.
/// </summary>
public abstract class UltraStateMachineBehaviour<T> : KeyedBehaviour where T : AnimatorStateKey
{
    [Authored] public List<T> keyList = [];

    protected override void PerformUntil(float time)
    {
        foreach (var key in keyList)
            if (key.time <= time) key.Invoke();
    }

    protected override void Reset()
    {
        foreach (var key in keyList) key.isInvoked = false;
    }

    protected void InitKeyActions(Action<T> act)
    {
        foreach (var key in keyList) key.action = () => act(key);
    }
}
