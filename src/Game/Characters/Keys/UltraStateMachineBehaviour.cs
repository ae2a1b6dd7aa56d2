namespace Kelto;

/// <summary>Runs events of one type at their times in an animation state. <see cref="InitKeyActions"/> sets what they do.</summary>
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
