using System.Collections;

namespace Kelto.BattleScene;

// This part of the class plays strikes and counter-attacks. Their results are already known. Health and status effects change when the player sees the hits.
public abstract partial class IMovement
{
    /// <summary>A moving weapon leaves a bright trail. This is the time for which the trail continues after the last hit, in seconds.</summary>
    const float TrailAfterHitSeconds = 0.17f;

    const float ParrySeconds = 0.4f;

    /// <summary>Actions, hits and status effects whose results were already applied. With this list, no result is applied twice.</summary>
    readonly HashSet<object> appliedResults = [];

    Action<ProcessedData> OnDamaged = static _ => { };
    Routine? counterAttack;
    bool hasCounterAttackHit;

    /// <summary>True after another unit has stopped the attacker on its way to the target (interception).</summary>
    protected bool IsIntercepted { get; private set; }

    /// <summary>Applies the damage and the status effects of all hits of an action at once.</summary>
    public void ShowDamageText(AttackAction action) => ApplyResults(action, action.damageActions);

    /// <summary>Plays a strike of the attacker and waits until it has ended. If the target counter-attacks, both animations play at the same time.</summary>
    protected IEnumerator Strike(AttackAction action, string state)
    {
        BeginStrike(action, state);
        yield return Wait.Seconds(GetAnimatorStateLength(state));
    }

    /// <summary>Starts a strike animation, in which the weapon can hit several times. The damage of all hits is applied with the last hit.</summary>
    /// <param name="state">Animation state of the strike.</param>
    /// <param name="isLast">False if another strike of the same action follows. The damage is then applied in that strike.</param>
    protected void BeginStrike(AttackAction action, string state, bool isLast = true)
    {
        var lastHitSeconds = ConnectHits(Owner, action, state);
        if (!isLast)
        {
            Facing(action.underer);
            Model.SetTrigger(state);
            return;
        }
        var isCounterAttacked = action.counterAttackType == CounterAttackType.CounterAttack;
        if (isCounterAttacked) counterAttack = Start(Counter(action, counterAttackInfo!.attackInfo == CounterAttackHitFirst.Character ? lastHitSeconds : 0));
        Facing(action.underer);
        var hits = action.FindUndererDamageAction();
        // A counter-attack has defeated the attacker before its own strike.
        if (hits.Count == 0 && Owner.IsDead) return;

        if (!isCounterAttacked && hits.Find(hit => hit.underer == action.underer) is { isMiss: true })
            PlayForGround(action.underer, action.underer.Position, "Dodge_01");
        Owner.Appearance.Speak(TalkLineState.Attack, "cry");
        Model.SetTrigger(state);
        Start(ApplyWithLastHit([.. hits, .. action.FindBuffAction()]));

        IEnumerator ApplyWithLastHit(List<DamageAction> done)
        {
            // Wait until the last hit. If an earlier hit starts a close-up in slow motion, apply the damage of all hits at once, so that the player sees it in
            // the close-up.
            for (var left = lastHitSeconds; left > 0 && !Impact.IsStrongHitShown; left -= Clock.Delta) yield return null;
            ApplyResults(action, done);
            if (action.moveBackAction is not { } knockback) yield break;
            Camera?.StartThrowMovement(action.underer, knockback.undererPos);
            yield return MoveUpMoveBack(action, knockback);
        }
    }

    /// <summary>Plays the counter-attack of the target, or of the unit that intercepts the attacker.</summary>
    /// <param name="delay">Time before the counter-attack starts, in seconds.</param>
    protected IEnumerator Counter(AttackAction action, float delay = 0)
    {
        yield return Wait.Seconds(delay);
        var unit = action.Intercepter ?? action.underer;
        var lastHitSeconds = ConnectHits(unit, action, "Counter");
        Facing(unit);
        unit.Appearance.StopHurtAnimation();
        unit.model?.PlayAnimation("Counter");
        var sparks = ObjectPooling.CreateParticle(WeaponEffects.Parry);
        unit.model?.SetEffectTransform(BodyParts.RightWeapon, sparks?.Transform, false);
        Tools.SetParticleLiftTime(sparks, ParrySeconds);
        AudioController.Instance?.PlaySE("block", unit.Position).Forget();
        yield return Wait.Seconds(lastHitSeconds);
        hasCounterAttackHit = true;
        ApplyResults(action, action.FindCounterAtkDamageAction());
        yield return Wait.Seconds(Length(unit, "Counter") - lastHitSeconds);
        if (!unit.IsDead) SetStandType(unit, unit.Position, false);
    }

    /// <summary>
    /// Starts the attack of a unit that intercepts the attacker, as soon as the attacker has reached the point of its path where this happens. Returns true in
    /// this case, and false before that point or without an interception.
    /// </summary>
    /// <param name="line">Index of the current section of the path.</param>
    /// <param name="point">Index of the current point in that section.</param>
    protected bool Intercept(int line, int point)
    {
        if (counterAttackInfo is not { isTrigger: true, counterAttackType: CounterAttackType.Intercept } stop || (line, point).CompareTo((stop.routeKey, stop.routeValue)) < 0)
            return false;
        if (!IsIntercepted) counterAttack = Start(Counter(firstAttackAction));
        return IsIntercepted = true;
    }

    /// <summary>Waits until the counter-attack or interception has hit the attacker.</summary>
    protected Wait WaitForCounterAttackHit() => Wait.Until(() => hasCounterAttackHit || counterAttack is not { IsRunning: true });

    /// <summary>
    /// Plays the acupoint minigame if it belongs to this attack: the player taps points on the target to increase the damage. The routine ends when the game is
    /// over.
    /// </summary>
    protected IEnumerator AcupointHandle(AttackAction action)
    {
        if (!action.acupoint || !Owner.Fight.Rules.IsWaitingForAcupoints || Battle is not { } battle) yield break;
        yield return battle.StrikeAcupoints(Owner, action.underer);
    }

    /// <summary>Tells the strike animation which hits it must show, and starts the weapon trail.</summary>
    /// <returns>Time until the last hit, in seconds; 0 if the animation has no hits.</returns>
    float ConnectHits(Character attacker, AttackAction action, string state)
    {
        if (attacker.model?.Animator?.GetAttackMotionBehaviour(state) is not { Main.hitKeys: [var first, ..] } motion) return 0;
        motion.AttackAction = action;
        var (passing, still) = (attacker.model.Animator.GetMarkerTime(state, "pass"), attacker.model.Animator.GetMarkerTime(state, "still"));
        if (attacker.Appearance.Movement is { } movement) Start(Swing(movement.WeaponEffects, passing ?? MathF.Max(first.time - movement.WeaponEffects.SwingTime, 0)));
        return motion.Main.GetDamageTextDelayTime();

        IEnumerator Swing(WeaponEffects weaponEffects, float begun)
        {
            yield return Wait.Seconds(begun);
            AudioController.Instance?.PlaySE(weaponEffects.SwingSound, attacker.Position);
            try
            {
                weaponEffects.StartTrail(attacker.IsUseUlt || action.GetHitsBy(attacker).Exists(static hit => hit.isCri));
                yield return Wait.Seconds((still ?? motion.Main.hitKeys[^1].time + TrailAfterHitSeconds) - begun);
            }
            finally
            {
                weaponEffects.StopTrail();
            }
        }
    }

    /// <summary>
    /// Applies the damage and the status effects of these hits, if that has not happened before. After the last hit of the action, also shows the defeats.
    /// </summary>
    void ApplyResults(AttackAction action, List<DamageAction> hits)
    {
        if (appliedResults.Add(action.attackBeforeUtilities)) Battle?.RunUtilityActing(action.attackBeforeUtilities);
        foreach (var hit in hits.Where(appliedResults.Add).ToArray())
        {
            if (!hit.isFriendBuff) Show(action, hit);
            Battle?.RunUtilityActing(hit.demageUtilities);
        }
        var isOver = action.damageActions.TrueForAll(appliedResults.Contains) && (action.moveBackAction is not { } knockback || appliedResults.Contains(knockback));
        if (!isOver || !appliedResults.Add(action)) return;
        // If this hit has decided the battle, do not show the remaining status effects, only the defeat.
        if (Battle is { IsDecided: false }) Battle.RunUtilityActing(action.attackAfterUtilities);
        Battle?.RunDeadActing(action.deadCharacters);
    }

    void End(AttackAction action)
    {
        if (action.moveBackAction is { } knockback) ApplyResults(knockback);
        ApplyResults(action, action.damageActions);
    }

    /// <summary>A unit that is knocked back can collide with other units. Applies the damage of the collision to all of them.</summary>
    void ApplyResults(MoveBackAction knockback)
    {
        if (!appliedResults.Add(knockback)) return;
        foreach (var hit in knockback.damageActions)
        {
            OnDamaged(new ProcessedData(hit.underer!, hit.damage, isMoveBackHit: true));
            hit.underer!.Appearance.OnHurt();
        }
    }

    void Show(AttackAction action, DamageAction hit)
    {
        var isDodged = hit.isMiss && action.counterAttackType != CounterAttackType.CounterAttack;
        // Beside the damage number, a mark shows that the damage comes from a counter-attack. Only hits on the attacker get this mark.
        var counterType = hit.underer == action.attacker ? action.counterAttackType : CounterAttackType.NotSet;
        OnDamaged(new ProcessedData(hit.underer!, hit.damage, isDodged, hit.isCri, hit.conflict, counterType));
        if (isDodged) Start(DodgeAnimation(hit.underer!));
        // Flash the screen for a critical hit. During an ultimate, the flash would be too much, because the ultimate has its own light.
        if (hit.isCri && !action.attacker.IsUseUlt) SystemUI.GetInstance()?.FlashScreen(Color.White);
    }

    IEnumerator DodgeAnimation(Character underer)
    {
        AudioController.Instance?.PlaySE("dodge", underer.Position).Forget();
        yield return Wait.Seconds(PlayForGround(underer, underer.Position, "Dodge_02"));
        SetStandType(underer, underer.Position, false);
    }
}
