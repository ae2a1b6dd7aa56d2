/*
 * Runs its effects as coroutines: PlayAttack schedules a Shake for each bullet key of the stamp
 * animation and then strikes, while Breathe is started by a caller for a given time. Both aim at
 * firstClickEnemy and take their particles from ObjectPooling, where Load registers them
 * beforehand.
 */
using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Attack of a boss: it stamps on the ground, and a shockwave runs to the target.</summary>
public sealed class Boss_HorsePython(Character owner) : IMovement(owner)
{
    const string StampState = "CloseAtk01_02", Wave = "Shockwave.prefab", FireBreathEffect = "FireBreath.prefab";

    public override Task Load() => Task.WhenAll(base.Load(), ObjectPooling.RegisterParticle(Wave, 2), ObjectPooling.RegisterParticle(FireBreathEffect, 1));

    protected override IEnumerator PlayAttack()
    {
        yield return TurnTo(firstClickEnemy.Position - ModelPosition, 0.3f);
        yield return PlayState("CloseAtk01_01");
        // Each wave waits in its own coroutine, started just before the strike so that key.time
        // counts from the beginning of the stamp. Keys without a bullet launch nothing.
        foreach (var key in Model.Animator?.GetAttackMotionBehaviour(StampState)?.Main.hitKeys ?? [])
            if (key.bullet is { } bullet) Start(Shake(key.time, bullet.duration));
        yield return Strike(firstAttackAction, StampState);
    }

    /// <summary>Breathes fire at the target for the given number of seconds. The flames follow the movement of the boss's jaw.</summary>
    public IEnumerator Breathe(float seconds)
    {
        const float muzzle = 0.6f, afterglow = 0.6f;
        if (Tools.FindPart(Model.CharacterGameObject, "Jaw") is not { Transform: var jaw } || ObjectPooling.CreateParticle(FireBreathEffect) is not { } fire)
            yield break;
        // The flames outlast the loop below by the afterglow: 2 seconds of breath give a lifetime
        // of 2.6.
        Tools.SetParticleLiftTime(fire, seconds + afterglow);
        for (var left = seconds; left > 0; left -= Clock.Delta)
        {
            var mouth = jaw.Position + Model.Transform.Forward * muzzle;
            (fire.Transform.Position, fire.Transform.Forward) = (mouth, firstClickEnemy.Position - mouth);
            yield return null;
        }
    }

    IEnumerator Shake(float after, float seconds)
    {
        yield return Wait.Seconds(after);
        if (ObjectPooling.CreateParticle(Wave) is not { } wave) yield break;
        wave.Transform.Position = ModelPosition + Model.Transform.Forward * Owner.ColliderRadius;
        // The target's position is read once, at launch, so the wave does not follow later
        // movement. Its lifetime equals its travel time.
        wave.Transform.MoveInWorldTo(firstClickEnemy.Position, seconds).With(Ease.Linear);
        Tools.SetParticleLiftTime(wave, seconds);
        AudioController.Instance?.PlaySE("quake").Forget();
    }
}
