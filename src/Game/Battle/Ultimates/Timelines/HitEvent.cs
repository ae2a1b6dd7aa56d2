using Kelto.UltimateSkill;

namespace Kelto;

/// <summary>
/// Timeline track that shows hits on one target. The track's name begins with the name of the object that marks the target's position, as in "loc_Enemy3 Hit
/// Event Track".
/// </summary>
public sealed class HitEventTrack : TimelineTrack
{
    protected override void Prepare(TimelineClip clip) => ((HitEventClip)clip).trackName = Name;
}

/// <summary>Part of a timeline in which a target is hit.</summary>
public sealed class HitEventClip : TemplateClip<HitEventBehaviour>
{
    public string trackName = "";

    protected override TimelineBehaviour Make(SceneObject owner)
    {
        var behaviour = (HitEventBehaviour)base.Make(owner);
        behaviour.locEnemy = owner.Child(trackName.Replace(" Hit Event Track", ""));
        return behaviour;
    }
}

/// <summary>Plays the animation of a target that is hit, and shows a visual effect on it.</summary>
public sealed class HitEventBehaviour : TimelineBehaviour
{
    /// <summary>
    /// Animations of the target. Their real names have no underscore at the start. It is only needed because a name in C# cannot begin with a digit.
    /// </summary>
    public enum AnimationsName { _Stand01, _1_BeatenS01, _1_BeatenS02, _1_BeatenS03, _1_BeatenS04 }

    [Authored] public AnimationsName animationsName;
    [Authored] public SceneObject? effect;
    [Authored] public int layer, randomSeed;
    [Authored] public Vector3 offsetPosition;

    /// <summary>True if the effect stays where it started, even if the target moves.</summary>
    [Authored] public bool isStay;
    [Authored] public bool isControlRandomSeed;

    public SceneObject? locEnemy;
    SceneObject? enemy, playEffect;
    Animator? enemyAnimator;

    protected override void OnPlay()
    {
        if (enemy is not null || locEnemy?.Transform.Children is not [var placed, ..]) return;
        enemy = placed.Object;
        if (enemy.Child("Root") is not { } root) return;
        enemyAnimator = root.Get<Animator>();
        enemyAnimator?.SetTrigger($"{animationsName}"[1..]);
        if (effect is not null)
            playEffect = Effect.Create(effect, enemy, Owner, layer, offsetPosition, isStay, randomSeed, isControlRandomSeed, effectActive: true);
    }

    protected override void OnPause() => playEffect.OrNull()?.Destroy();

    protected override void OnStopped()
    {
        enemyAnimator.OrNull()?.SetTrigger("Stand01");
        if (effect is not null) Effect.Destroy();
    }
}
