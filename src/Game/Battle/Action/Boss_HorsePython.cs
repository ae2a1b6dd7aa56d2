/*
 * Attacks with a stamp: Act turns the unit, poses it and strikes, while a parallel Shake routine
 * for each hit key with a bullet sends a wave to the target.
 */
using System.Collections;

namespace Kelto.BattleScene;

/// <summary>It turns to its target and stamps, and the ground carries the blow there.</summary>
public sealed class Boss_HorsePython(Character owner) : IMovement(owner)
{
    const string Stamp = "CloseAtk01_02", Wave = "Shockwave.prefab";

    public override Task Load() => Task.WhenAll(base.Load(), ObjectPooling.RegisterParticle(Wave, 2));

    protected override IEnumerator Act()
    {
        yield return TurnTo(firstClickEnemy.Position - Place, 0.3f);
        Camera?.StartAttackPointMovement();
        yield return Pose("CloseAtk01_01");
        // Start these before Strike, which holds up Act: each routine waits for its own key time.
        // Without an animator or hit keys, no wave appears.
        foreach (var key in Model.Animator?.GetAttackMotionBehaviour(Stamp)?.Main.hitKeys ?? [])
            if (key.bullet is { } blow) Start(Shake(key.time, blow.duration));
        yield return Strike(firstAttackAction, Stamp);
    }

    IEnumerator Shake(float after, float seconds)
    {
        yield return Wait.Seconds(after);
        if (ObjectPooling.CreateParticle(Wave) is not { } wave) yield break;
        // Begins one collider radius ahead, not at the unit's centre.
        wave.Transform.Position = Place + Model.Transform.Forward * Owner.ColliderRadius;
        wave.Transform.MoveInWorldTo(firstClickEnemy.Position, seconds).With(Ease.Linear);
        Tools.SetParticleLiftTime(wave, seconds);
        AudioController.Instance?.PlaySE("quake").Forget();
    }
}
