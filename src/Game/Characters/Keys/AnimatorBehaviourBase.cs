namespace Kelto;

/// <summary>
/// Events of an attack animation that do not run by themselves: other code must call <see cref="CheckEventsInvoke"/> in every frame. For events that run by
/// themselves, use <see cref="HitKeyBehaviour"/> or another <see cref="UltraStateMachineBehaviour{T}"/>. Nothing in the game uses it.
/// </summary>
public class AnimatorBehaviourBase : KeyedBehaviour
{
    [Authored] public string stateName = "";
    [Authored] public BehaviourType behaviourType;

    /// <summary>Time in the animation at which the attacker releases the projectile, in seconds.</summary>
    [Authored] public float emissionTime;

    /// <summary>Time in the animation at which the damage is applied, in seconds.</summary>
    [Authored] public float damageTime;

    /// <summary>Times of the hits in the animation, in seconds.</summary>
    [Authored] public float[] eventKeyTime = [];

    public List<AnimatorEventKey> onHitList { get; } = [];

    public AnimatorEventKey? emissionEvent { get; private set; }

    public AnimatorEventKey? damageEvent { get; private set; }

    /// <summary>Time since the animation has started, in seconds. If the animation repeats, the time starts again from 0.</summary>
    public float nowAnimationTime { get; private set; }

    /// <summary>Adds an action that runs when the weapon hits.</summary>
    /// <param name="HurtAction">Always receives true, which means that the target plays its hurt animation.</param>
    public void AddHitEvent(Action<bool> HurtAction) => onHitList.Add(new AnimatorEventKey(() => HurtAction(true)));

    public void AddEmissionEvent(Action action) => emissionEvent = new AnimatorEventKey(action);

    public void AddDamageEvent(Action action) => damageEvent = new AnimatorEventKey(action);

    public void ClearAnimatorEvent() => onHitList.Clear();

    /// <summary>Runs an event if its time has come. Each event runs only once, until the animation starts again.</summary>
    /// <param name="key">The event; null to do nothing.</param>
    /// <param name="keyTime">Time of the event in the animation, in seconds.</param>
    /// <param name="immediately">True to run the event before its time.</param>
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
