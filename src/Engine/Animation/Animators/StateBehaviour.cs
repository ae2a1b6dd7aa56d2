namespace Engine;

/// <summary>What happens beside the movement while an animator is in a state. Each animator has its own copies.</summary>
public abstract class StateBehaviour : AuthoredRecord
{
    protected internal virtual void OnEnter(Animator animator, StateInfo state, int layer) { }

    /// <summary>Every frame in the state, after its time has moved on.</summary>
    protected internal virtual void OnUpdate(Animator animator, StateInfo state, int layer) { }

    /// <summary>Still with the last time of the state that is left.</summary>
    protected internal virtual void OnExit(Animator animator, StateInfo state, int layer) { }
}
