namespace Engine;

/// <summary>Things that happen at certain times of a state: each once in every pass, however long a frame takes.</summary>
public abstract class KeyedBehaviour : StateBehaviour
{
    int pass;

    /// <summary>Everything up to this time of the pass is due, in seconds, unless it has happened already.</summary>
    protected abstract void Reach(float time);

    /// <summary>All may happen again.</summary>
    protected abstract void Rearm();

    protected internal override void OnEnter(Animator animator, StateInfo state, int layer)
    {
        pass = PassOf(state);
        Rearm();
    }

    protected internal override void OnUpdate(Animator animator, StateInfo state, int layer)
    {
        for (; pass < PassOf(state); pass++)
        {
            Reach(state.Length);
            Rearm();
        }
        Reach((state.NormalizedTime - pass) * state.Length);
    }

    protected internal override void OnExit(Animator animator, StateInfo state, int layer) => Rearm();

    // A state that does not loop has one pass, in which its time grows on.
    static int PassOf(StateInfo state) => state.Loops ? (int)state.NormalizedTime : 0;
}
