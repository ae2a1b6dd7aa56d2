namespace Engine;

/// <summary>Code that runs while an animator is in a state. Each animator has its own copies.</summary>
public abstract class StateBehaviour : AuthoredRecord
{
    protected internal virtual void OnEnter(Animator animator, StateInfo state, int layer) { }

    /// <summary>Runs in every frame of the state, after its time has advanced.</summary>
    protected internal virtual void OnUpdate(Animator animator, StateInfo state, int layer) { }

    /// <summary>Runs when the state ends. <paramref name="state"/> contains the progress that the state had reached.</summary>
    protected internal virtual void OnExit(Animator animator, StateInfo state, int layer) { }
}
