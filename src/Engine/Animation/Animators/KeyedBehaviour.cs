namespace Engine;

/// <summary>
/// Base class of behaviours that act at certain times of a state, once in each cycle. If a frame takes long, every action that is due in it is performed.
/// </summary>
public abstract class KeyedBehaviour : StateBehaviour
{
    int cycle;

    /// <summary>Performs everything that is due up to this time of the cycle, in seconds, and was not performed in this cycle.</summary>
    protected abstract void PerformUntil(float time);

    /// <summary>Runs when a new cycle of the state starts. Everything can then be performed again.</summary>
    protected abstract void Reset();

    protected internal override void OnEnter(Animator animator, StateInfo state, int layer)
    {
        cycle = GetCycle(state);
        Reset();
    }

    protected internal override void OnUpdate(Animator animator, StateInfo state, int layer)
    {
        for (; cycle < GetCycle(state); cycle++)
        {
            PerformUntil(state.Length);
            Reset();
        }
        PerformUntil((state.NormalizedTime - cycle) * state.Length);
    }

    protected internal override void OnExit(Animator animator, StateInfo state, int layer) => Reset();

    // A state that does not loop has only one cycle, even though its time continues to increase.
    static int GetCycle(StateInfo state) => state.Loops ? (int)state.NormalizedTime : 0;
}
