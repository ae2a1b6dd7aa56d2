namespace Kelto;

/// <summary>Lets keys of one kind act at their times while somebody is in a state. What they act on, they are told once, when she is built.</summary>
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
