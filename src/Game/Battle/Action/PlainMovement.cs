/*
 * Plays the owner's attack actions of a round in order, as a coroutine. For each action the owner
 * runs up to the opponent, then the main blow and any answer to it follow in turn, each reporting
 * its damages at the moment of the hit. Load has to finish first, or the blows pass on a null
 * effect.
 */
using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Runs up to each target, strikes, and leaps to where she lands.</summary>
[Unbuilt]
public sealed class PlainMovement(Character owner) : IMovement(owner)
{
    const float Speed = 9, HitTime = 0.25f;

    SceneObject? hitEffect;

    static BattleManager Battle => BattleManager.GetInstance()!;

    public override async Task Load()
    {
        // Four weapon types have their own prefab, and the rest share the heavy one: Pole loads
        // "HitPole.prefab".
        var manner = Owner.WeaponType is WeaponType.Throw or WeaponType.Pole or WeaponType.Short or WeaponType.Small ? Owner.WeaponType : WeaponType.Heavy;
        hitEffect = await AddressableTools.LoadAssetAsync<SceneObject>($"Hit{manner}.prefab", ReleaseMode.Default);
    }

    public override IEnumerator _Process(Action<ProcessedData> OnDamaged)
    {
        foreach (var action in Owner.Fight.Rules.roundAction.attackActions)
        {
            // An interceptor strikes in the owner's place, though it is still the owner who runs
            // up.
            var (striker, struck) = action.Intercepter is { } other ? (other, Owner) : (Owner, action.underer);
            Battle.RunUtilityActing(action.attackBeforeUtilities);
            yield return Approach(action.Intercepter ?? action.underer);
            // Hits on the striker herself are held back here, so that they play afterwards as the
            // counter.
            yield return Strike(striker, struck, "CloseAtk01_02", action.damageActions.FindAll(hit => hit.underer != striker), OnDamaged);
            if (action.damageActions.FindAll(hit => hit.underer == striker) is { Count: > 0 } answer) yield return Strike(struck, striker, "Counter", answer, OnDamaged);
            Battle.RunUtilityActing(action.attackAfterUtilities);
            Battle.RunDeadActing(action.deadCharacters);
        }
        if (!Owner.IsDead) yield return MoveTo(Owner.FallPosition, "CloseJump01_02");
        SetStandType(Owner, Owner.FallPosition, false);
    }

    IEnumerator Approach(Character target)
    {
        var way = Tools.GetDirectionHorizon(Owner.model!.Transform.Position, target.Position);
        if (way != Vector3.Zero) Owner.model.Transform.Forward = way;
        // Stops 0.5 units short of contact: radii of 0.4 and 0.6 leave 1.5 between the centres.
        yield return MoveTo(target.Position - way * (Owner.ColliderRadius + target.ColliderRadius + 0.5f), "CloseJump02_01");
    }

    IEnumerator MoveTo(Vector3 place, string state)
    {
        var model = Owner.model!;
        var time = Vector3.Distance(model.Transform.Position, place) / Speed;
        // At speed 9 this skips ways under 0.18 units, animation included.
        if (time < 0.02f) yield break;
        model.Animator?.CrossFade(state, 0.1f);
        model.Transform.MoveInWorldTo(place, time);
        yield return Wait.Seconds(time);
    }

    IEnumerator Strike(Character striker, Character struck, string state, List<DamageAction> hits, Action<ProcessedData> OnDamaged)
    {
        if (hits.Count == 0 || striker.model is not { } model) yield break;
        var hitTime = model.Animator?.TimeOf(state, "hit") ?? HitTime;
        model.Animator?.CrossFade(state, 0.08f);
        yield return Wait.Seconds(hitTime);
        foreach (var hit in hits)
        {
            if (hit.underer is not { } underer || hit.isFriendBuff) continue;
            OnDamaged(new ProcessedData(underer, hit.damage, hit.isMiss, hit.isCri, hit.conflict));
            underer.OnHurt((striker.Movement as PlainMovement)?.hitEffect, null, BodyParts.Hip, hit.isMiss, true, false, hit.isCri, striker != Owner);
        }
        // Waits out the rest of the animation: a length of 0.9 with the hit at 0.25 leaves 0.65
        // seconds.
        yield return Wait.Seconds(MathF.Max(0, striker.Movement!.GetAnimatorStateLength(state) - hitTime));
    }
}
