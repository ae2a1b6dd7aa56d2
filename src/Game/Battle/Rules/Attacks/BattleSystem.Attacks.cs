namespace Kelto.BattleScene;

// Calculates whole attacks: the effects before and after the hits, the hits themselves and the counter-attack.
public sealed partial class BattleSystem
{
    Action<int, int>? pausedAttack;

    /// <summary>True while an attack waits until the player has tapped weak points (acupoints) of the target.</summary>
    public bool IsWaitingForAcupoints => pausedAttack is not null;

    bool IsIntercept => currentAttackAction!.Intercepter is not null;

    /// <summary>
    /// Calculates an attack and writes its results to <see cref="currentAttackAction"/>. By chance, the attacker uses its weapon skill instead of its normal
    /// attack.
    /// </summary>
    public void UseAttack_Before(Character attacker, Character underer)
    {
        var action = currentAttackAction!;
        action.IsWeaponSkill = !IsIntercept && !IsSkillSealed(attacker) && CalculateWeaponSkillChance(attacker);
        if (action.IsWeaponSkill) UseWeaponSkill_Before(attacker, underer);
        else UseNormalAttack_Before(attacker, underer);
    }

    /// <summary>Applies the hits of an attack that has waited until the player had tapped weak points (acupoints) of the target.</summary>
    /// <param name="clickedCount">Number of points that the player has tapped.</param>
    /// <param name="totalCount">Number of points that the player had to tap.</param>
    public void Resume(int clickedCount, int totalCount)
    {
        var held = pausedAttack;
        pausedAttack = null;
        held?.Invoke(clickedCount, totalCount);
    }

    /// <summary>Decides by chance whether the unit uses its weapon skill instead of its normal attack. Returns true if it does.</summary>
    public bool CalculateWeaponSkillChance(Character attacker)
    {
        if (attacker.WeaponSkill is null) return attacker.IsWeaponSkill = false;
        var chance = GetWeaponSkillChance(attacker);
        return attacker.IsWeaponSkill = chance >= 100 || fight.Dice.Between(0, 101) < chance;
    }

    /// <summary>
    /// Returns the chance that the unit uses its weapon skill instead of its normal attack, in percent. Because of status effects, the result can be below 0 or
    /// above 100.
    /// </summary>
    public int GetWeaponSkillChance(Character attacker) => attacker.WeaponSkill is not { } skill || IsSkillSealed(attacker) ? 0 : skill.WeaponSkillChance
        + attacker.FindAllBuff(static buff => buff.Command == UtilityCommand.WEAPONSKILLCHANCE).Sum(static buff => (int)MathF.Round(buff.Number(1)));

    public void UseNormalAttack_Before(Character attacker, Character underer)
        => CalculateAttack(attacker, underer, attacker.NormalAttack, ActiveSkillType.NormalAttack, UtilityActiveTiming.NormalAttackBefore, UtilityActiveTiming.NormalAttackAfter);

    public void UseWeaponSkill_Before(Character attacker, Character underer)
        => CalculateAttack(attacker, underer, attacker.WeaponSkill, ActiveSkillType.Weapon, UtilityActiveTiming.WeaponSkillBefore, UtilityActiveTiming.WeaponSkillAfter);

    /// <summary>Calculates an ultimate. Its targets cannot counter-attack. Each hit is applied before the next one is calculated.</summary>
    public void UseUltimateSkill_Before(Character attacker, Character underer)
    {
        if (attacker.UltimateSkill is not { } skill) return;
        FindTargetsOfSkill(attacker, underer, skill, skill.Range);
        foreach (var unit in AttackUnderers.ToArray())
        {
            var hit = CalculateHit(attacker, unit, skill, ActiveSkillType.Ultimate, CounterAttackType.NotSet, UtilityActiveTiming.UltimateBefore);
            CalculateDamage(attacker, unit, CounterAttackType.NotSet, hit);
            UseBuff(attacker, false, UtilityActiveTiming.AnyAttackAfter, UtilityActiveTiming.UltimateAfter);
            UseBuff(unit, false, UtilityActiveTiming.UnderAttackAfter);
            currentAttackAction!.damageActions.Add(hit);
        }
        Finish(attacker, underer, skill);
        RecordForTurnEnd();
    }

    /// <summary>Calculates and applies the target's counter-attack. Returns the hit on the attacker, or null if the target has no normal attack.</summary>
    public DamageAction? CounterAttack(Character attacker, Character underer)
        => underer.NormalAttack is { } skill ? RunNested(() => CounterAttack(attacker, underer, skill)) : null;

    DamageAction CounterAttack(Character attacker, Character underer, ActiveSkill skill)
    {
        (currentUtilitySelected, currentUtilityActings) = (attacker, currentAttackAction!.attackBeforeUtilities);
        SetAttackTarget(underer, attacker);
        skill.ActiveCounterBefore(underer, attacker);

        var hit = new DamageAction();
        currentUtilityActings = hit.demageUtilities;
        UseBuff(underer, true, UtilityActiveTiming.NormalAttackBefore, UtilityActiveTiming.CounterAttackBefore, UtilityActiveTiming.AnyAttackBefore);
        UseBuff(attacker, true, UtilityActiveTiming.UnderAttackBefore);
        PrecalculateDamage(underer, attacker, skill, ActiveSkillType.NormalAttack, CounterAttackType.CounterAttack, hit);
        CalculateDamage(underer, attacker, CounterAttackType.CounterAttack, hit);
        UseBuff(underer, true, UtilityActiveTiming.NormalAttackAfter, UtilityActiveTiming.CounterAttackAfter, UtilityActiveTiming.AnyAttackAfter);
        UseBuff(attacker, true, UtilityActiveTiming.UnderAttackAfter, UtilityActiveTiming.UnderCounterAttack, UtilityActiveTiming.UnderCounterAttackOrIntercept);

        currentUtilityActings = currentAttackAction.attackAfterUtilities;
        skill.ActiveCounterAfter(underer, attacker);
        return hit;
    }

    /// <summary>
    /// Calculates all hits of an attack before it applies the first one. If the player may tap weak points of the target first, the hits are only applied when
    /// <see cref="Resume"/> is called.
    /// </summary>
    void CalculateAttack(Character attacker, Character underer, ActiveSkill? skill, ActiveSkillType type, UtilityActiveTiming before, UtilityActiveTiming after)
    {
        if (skill is null) return;
        var action = currentAttackAction!;
        var counterAttackType = IsIntercept ? CounterAttackType.Intercept : CounterAttackType.NotSet;
        FindTargetsOfSkill(attacker, underer, skill, IsIntercept ? UtilityRange.Single : skill.Range);
        var hits = AttackUnderers.ConvertAll(unit => CalculateHit(attacker, unit, skill, type, counterAttackType, before));
        if (IsIntercept || !fight.Acupoints.CheckAcupoint(attacker, underer))
        {
            ApplyHits(attacker, underer, skill, hits, counterAttackType, after);
            return;
        }
        action.acupoint = true;
        pausedAttack = (clickedCount, totalCount) =>
        {
            fight.Acupoints.CalculateAcupoint(underer, hits, clickedCount, totalCount);
            ApplyHits(attacker, underer, skill, hits, counterAttackType, after);
        };
    }

    /// <summary>Applies the hits of an attack, the target's counter-attack and the effects that follow the attack.</summary>
    void ApplyHits(Character attacker, Character underer, ActiveSkill skill, List<DamageAction> hits, CounterAttackType counterAttackType, UtilityActiveTiming after)
    {
        var action = currentAttackAction!;
        foreach (var hit in hits)
        {
            var unit = hit.underer!;
            var counter = unit == underer ? WhoHitsFirst() : CounterAttackHitFirst.NotSet;
            if (counter is CounterAttackHitFirst.Enemy or CounterAttackHitFirst.Simultaneous) AddCounterHit();
            if (counter == CounterAttackHitFirst.Enemy && attacker.IsDead)
            {
                // A counter-attack has killed the attacker before its own strike. Status effects that acted before the cancelled hits are still displayed.
                action.attackAfterUtilities.AddRange(hits.Skip(hits.IndexOf(hit)).SelectMany(static laterHit => laterHit.demageUtilities));
                break;
            }

            SetAttackTarget(attacker, unit);
            currentUtilityActings = hit.demageUtilities;
            CalculateDamage(attacker, unit, counterAttackType, hit);
            action.damageActions.Add(hit);
            if (counter == CounterAttackHitFirst.Character) AddCounterHit();

            UseBuff(attacker, false, UtilityActiveTiming.AnyAttackAfter, after);
            UseBuff(unit, false, UtilityActiveTiming.UnderAttackAfter);
            if (IsIntercept) UseBuff(unit, false, UtilityActiveTiming.UnderCounterAttackOrIntercept, UtilityActiveTiming.UnderIntercept);
        }
        Finish(attacker, underer, skill);
        // No animation knocks a boss back. If the game logic did, it would calculate with another position than the visible one.
        if (attacker.WeaponType == WeaponType.Heavy && !IsIntercept && !underer.IsBoss) KnockTargetBack(attacker, underer);
        RecordForTurnEnd();

        CounterAttackHitFirst WhoHitsFirst()
            => !IsIntercept && fight.CounterAttacks.counterAttackInfo is { IsCounter: true } info ? info.attackInfo : CounterAttackHitFirst.NotSet;

        void AddCounterHit()
        {
            if (underer.IsDead) fight.CounterAttacks.CancelCounterAttack();
            else if (CounterAttack(attacker, underer) is { } counterHit) action.damageActions.Add(counterHit);
        }
    }

    /// <summary>Finds the targets of a skill and activates the skill's effects that act before the hits.</summary>
    void FindTargetsOfSkill(Character attacker, Character underer, ActiveSkill skill, UtilityRange range)
    {
        currentUtilitySelected = underer;
        rangeCharacters = FindTargetsFromRange(attacker, range, skill.RangeData);
        SetAttackUnderers(attacker, skill.AttackTarget);
        SetAttackTarget(attacker, underer);
        currentUtilityActings = currentAttackAction!.attackBeforeUtilities;
        skill.ActiveBefore(attacker);
    }

    /// <summary>Calculates a hit. Status effects that act before an attack are activated first, because they can change the hit.</summary>
    DamageAction CalculateHit(Character attacker, Character unit, ActiveSkill skill, ActiveSkillType type, CounterAttackType counterAttackType, UtilityActiveTiming before)
    {
        var hit = new DamageAction();
        SetAttackTarget(attacker, unit);
        currentUtilityActings = hit.demageUtilities;
        UseBuff(attacker, false, before, UtilityActiveTiming.AnyAttackBefore);
        UseBuff(unit, false, UtilityActiveTiming.UnderAttackBefore);
        PrecalculateDamage(attacker, unit, skill, type, counterAttackType, hit);
        return hit;
    }

    /// <summary>Activates the skill's effects that act after the hits. They act on the selected target, even if the last hit was on another unit.</summary>
    void Finish(Character attacker, Character underer, ActiveSkill skill)
    {
        currentUtilitySelected = underer;
        SetAttackTarget(attacker, underer);
        currentUtilityActings = currentAttackAction!.attackAfterUtilities;
        skill.ActiveAfter(attacker);
    }

    /// <summary>
    /// Knocks the target back if the attack has hit it. If the target collides with an obstacle, it takes damage again. If it collides with one of its allies,
    /// all units of its side near the collision take damage.
    /// </summary>
    void KnockTargetBack(Character attacker, Character underer)
    {
        if (currentAttackAction!.GetUndererDamageAction().FirstOrDefault() is not { isMiss: false } hit) return;
        var knockback = currentAttackAction.moveBackAction = new MoveBackAction();
        underer.FallPosition = KnockBack.PreviewMoveBack(attacker, underer, knockback);

        if (knockback.moveBackHitType == MoveBackAction.MoveBackHitType.hitBattleCollider) Hurt(underer, hit.damage);
        if (knockback.moveBackHitType != MoveBackAction.MoveBackHitType.hitSameFaction) return;
        var tuning = attacker.KnockUpToRepel;
        foreach (var unit in fight.Characters.GetAllCharacter())
            if (unit.Faction == underer.Faction && Tools.GetDistanceHorizon(unit.Position, knockback.undererPos) <= tuning.hitFriendDamageDistance)
                Hurt(unit, (int)MathF.Round(tuning.hitFriendDamageMagnificate * hit.damage));

        void Hurt(Character unit, int damage)
        {
            unit.AddHp(-damage, OnAnyCharacterHpChanged);
            knockback.damageActions.Add(new DamageAction
            {
                underer = unit, undererBattleID = unit.BattleID, damage = damage, hp_Remaining = unit.GetHp(), unyong = unit.GetUnyoungValue(),
            });
        }
    }
}
