using System.Collections;

namespace Kelto.BattleScene;

/// <summary>It turns to its target and stamps, and the ground carries the blow there.</summary>
public sealed class Boss_HorsePython(Character owner) : IMovement(owner)
{
    const string Stamp = "CloseAtk01_02", Wave = "Shockwave.prefab", Breath = "FireBreath.prefab";

    public override Task Load() => Task.WhenAll(base.Load(), ObjectPooling.RegisterParticle(Wave, 2), ObjectPooling.RegisterParticle(Breath, 1));

    protected override IEnumerator Act()
    {
        yield return TurnTo(firstClickEnemy.Position - Place, 0.3f);
        yield return Pose("CloseAtk01_01");
        foreach (var key in Model.Animator?.GetAttackMotionBehaviour(Stamp)?.Main.hitKeys ?? [])
            if (key.bullet is { } blow) Start(Shake(key.time, blow.duration));
        yield return Strike(firstAttackAction, Stamp);
    }

    /// <summary>Fire comes out of its mouth toward its target, however its head moves.</summary>
    public IEnumerator Breathe(float seconds)
    {
        const float muzzle = 0.6f, afterglow = 0.6f;
        if (UltimateSkill.Effect.FindPart(Model.CharacterGameObject, "Jaw") is not { Transform: var jaw } || ObjectPooling.CreateParticle(Breath) is not { } fire)
            yield break;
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
        wave.Transform.Position = Place + Model.Transform.Forward * Owner.ColliderRadius;
        wave.Transform.MoveInWorldTo(firstClickEnemy.Position, seconds).With(Ease.Linear);
        Tools.SetParticleLiftTime(wave, seconds);
        AudioController.Instance?.PlaySE("quake").Forget();
    }
}
