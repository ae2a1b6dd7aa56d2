namespace Kelto;

/// <summary>Knows the moments of an attack by their times, for whoever asks. What is to happen by itself is a <see cref="HitKeyBehaviour"/> or one of its kin.</summary>
public class AnimatorBehaviourBase : KeyedBehaviour
{
    [Authored] public string stateName = "";
    [Authored] public BehaviourType behaviourType;

    /// <summary>In seconds, and those of the hits.</summary>
    [Authored] public float emissionTime, damageTime;

    [Authored] public float[] eventKeyTime = [];

    public List<AnimatorEventKey> onHitList { get; } = [];

    public AnimatorEventKey? emissionEvent { get; private set; }

    public AnimatorEventKey? damageEvent { get; private set; }

    /// <summary>Where it is in its pass.</summary>
    public float nowAnimationTime { get; private set; }

    /// <param name="HurtAction">Is told whether the target flinches.</param>
    public void AddHitEvent(Action<bool> HurtAction) => onHitList.Add(new AnimatorEventKey(() => HurtAction(true)));

    public void AddEmissionEvent(Action action) => emissionEvent = new AnimatorEventKey(action);

    public void AddDamageEvent(Action action) => damageEvent = new AnimatorEventKey(action);

    public void ClearAnimatorEvent() => onHitList.Clear();

    /// <summary>Lets a moment happen if its time has come, or at once; never twice in a pass.</summary>
    public void CheckEventsInvoke(AnimatorEventKey? key, float keyTime, bool immediately)
    {
        if (key is { IsInvoke: false, animatorEvent: not null } && (immediately || keyTime <= nowAnimationTime)) key.InvokeAction();
    }

    protected override void PerformUntil(float time) => nowAnimationTime = time;

    protected override void Reset()
    {
        foreach (var key in onHitList) key.IsInvoke = false;
        emissionEvent?.IsInvoke = false;
        damageEvent?.IsInvoke = false;
    }
}
