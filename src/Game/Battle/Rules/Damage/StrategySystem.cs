namespace Kelto.BattleScene;

/// <summary>
/// Calculates damage, and the chances of counter-attacks and interceptions. Also stores how status effects change these calculations in the current turn.
/// </summary>
public sealed class StrategySystem(Fight fight) : IGameSystem
{
    public const float CriticalFactor = ConstData.CRITICAL_DAMAGE_PERCENT;

    readonly AttrStrategyTypeAlphaTwo attrStrategy = new(fight.Dice);
    readonly List<AttributeUtility> attributeUtilities = [];

    public void Release() => attributeUtilities.Clear();

    public void AddAttributeUtility(AttributeUtility change) => attributeUtilities.Add(change);

    public void ClearAttributeUtilities() => attributeUtilities.Clear();

    public List<AttributeUtility> GetSomeoneAttributeUtilities(int battleID, UtilityCommand command)
        => attributeUtilities.FindAll(change => change.battleID == battleID && change.command == command);

    /// <summary>
    /// Calculates one hit, including its random results. Counter-attacks and interceptions never miss, and the direction of the attack doesn't change their
    /// damage.
    /// </summary>
    public DamageTemp CalculateSingleDamage(Character attacker, Character underer, ActiveSkillType skill, CounterAttackType counterAttackType,
        float damagePercent, float fixedDamage, AttributeUtility?[] exAtkPowers)
    {
        var hit = new DamageTemp { underer = underer, undererBattleID = underer.BattleID };
        var calculation = new HitCalculation(attacker, underer, skill, damagePercent, fixedDamage);
        // Read the attributes before the loop: it can end status effects, but they still count for this hit.
        var (agi, cri, dex, defence) = (attacker.Attr.Agi, attacker.Attr.Cri, underer.Attr.Dex, underer.Attr.Def);
        foreach (var change in attributeUtilities)
            if (calculation.Apply(change) && change.clone is { UpdateTiming: BuffUpdateTiming.Active } effect)
                effect.DecreaseDuration(change.battleID == attacker.BattleID ? attacker : underer);
        calculation.AddPowers(exAtkPowers);
        hit.isCri = calculation.IsCri;

        if (counterAttackType == CounterAttackType.NotSet)
        {
            hit.isMiss = !attrStrategy.CheckHit(agi, dex);
            if (fight.Overrides.CheckGMMiss(out var isMiss)) hit.isMiss = isMiss;
            if (hit.isMiss) return hit;
            defence = GetFacedDefence(calculation, attacker, underer, defence);
        }

        hit.conflict = Tools.IsFiveElementCounter(attacker.FiveElements, underer.FiveElements);
        hit.isCri |= fight.Overrides.CheckGMCritical(out var isCri) ? isCri : attrStrategy.CheckCri(cri);
        hit.damage = CalculateDamage(calculation, attacker, underer, defence, hit.isCri);
        return hit;
    }

    /// <summary>Returns the expected damage of a unit's next attack on a target, without random changes.</summary>
    /// <returns>
    /// The lowest expected damage, and whether the damage can be higher because the unit may use its weapon skill instead of its normal attack.
    /// </returns>
    public (int Damage, bool MayBeMore) PredictAttack(Character attacker, Character underer)
    {
        if (attacker.IsUseUlt) return (Predict(attacker.UltimateSkill, ActiveSkillType.Ultimate), false);
        var damage = Predict(attacker.NormalAttack, ActiveSkillType.NormalAttack);
        var chance = fight.Rules.GetWeaponSkillChance(attacker);
        // Ignore the weapon skill if the unit cannot use it now, or if it would not hit this target. It hits only the selected targets, but no units behind
        // them.
        if (chance <= 0 || !fight.clickTargets.Contains(underer)) return (damage, false);
        var skilled = Predict(attacker.WeaponSkill, ActiveSkillType.Weapon);
        return chance >= 100 ? (skilled, false) : (Math.Min(damage, skilled), damage != skilled);

        int Predict(ActiveSkill? skill, ActiveSkillType type) => skill is null ? 0 : PredictDamage(attacker, underer, skill, type);
    }

    /// <summary>Returns the expected damage of a hit, without random changes. Changes no data.</summary>
    public int PredictDamage(Character attacker, Character underer, ActiveSkill skill, ActiveSkillType type)
    {
        if (fight.Rules.CheckIsFriendBuff(attacker, underer, skill)) return 0;
        if (fight.Overrides.PreparedDamage is { } prepared) return prepared;
        var calculation = new HitCalculation(attacker, underer, type, skill.DamagePower, skill.FixedDamage);
        foreach (var change in attributeUtilities) calculation.Apply(change);
        foreach (var effect in FindEffectsOfSkill())
            calculation.Apply(new AttributeUtility(effect, attacker.BattleID, effect.Command, effect.Number(0) / 100, effect.Number(1)));
        calculation.AddPowers(skill.ExAtkPowers);
        return Round(CalculateDamage(calculation, attacker, underer, GetFacedDefence(calculation, attacker, underer, underer.Attr.Def), isCri: false));

        // The conditions of these effects can depend on the target, so set the target during the check.
        Utility[] FindEffectsOfSkill() => fight.Rules.RunNested(() =>
        {
            fight.Rules.SetAttackTarget(attacker, underer);
            return skill.OwnEffectsOnHits.Where(effect => effect.Check(attacker)).ToArray();
        });
    }

    /// <summary>Returns the part of the target's defense that counts against an attack from this direction.</summary>
    float GetFacedDefence(HitCalculation calculation, Character attacker, Character underer, float defence)
    {
        // Use the direction to the target, because the attacker turns to the target before it strikes.
        var direction = Tools.GetDirectionHorizon(attacker.Position, underer.Position);
        return attrStrategy.GetFacedUndererDef(defence, direction == Vector3.Zero ? attacker.Forward : direction, underer.Forward, calculation.FrontDefenseLoss,
            calculation.SideDefenseLoss, calculation.BackDefenseLoss);
    }

    float CalculateDamage(HitCalculation calculation, Character attacker, Character underer, float defence, bool isCri)
    {
        var damage = MathF.Max(0, attrStrategy.GetAtkBlc(calculation.Atk, calculation.Blc) - defence) * Tools.IsFiveElementCounter(attacker.FiveElements, underer.FiveElements) switch
        {
            FiveElementConflict.Counter => MathF.Max(0, ConstData.FIVE_ELEMENT_GOOD_DAMAGE_PERCENT + calculation.ElementBonus),
            FiveElementConflict.IsCountered => MathF.Max(0, ConstData.FIVE_ELEMENT_BAD_DAMAGE_PERCENT + calculation.ElementBonus),
            _ => 1,
        };
        if (isCri) damage = attrStrategy.GetCriDmgValue(damage, calculation.CriFactor);
        if (MathF.Round(underer.Position.Y) < MathF.Round(attacker.Position.Y)) damage *= ConstData.HEIGHT_DAMAGE_POWER;
        return Math.Clamp(calculation.FixedDamage + calculation.Power * damage * calculation.Factor, ConstData.DAMAGE_MIN, ConstData.DAMAGE_MAX);
    }

    /// <summary>Returns the damage of a joint attack by several units.</summary>
    public int CalculateMultiDamage(List<Character> attackers, Character underer, float damagePercent, float fixedDamage)
        => Round(attrStrategy.GetAtkBlc(fixedDamage + attackers.Average(static unit => unit.Attr.Atk) * damagePercent, attackers[0].Attr.Blc) - underer.Attr.Def);

    public int CalculateHeavyMoveBackDamage(Character attacker, Character underer, bool isCri)
        => Round((attrStrategy.GetAtkBlc(attacker.Attr.Atk, attacker.Attr.Blc) - underer.Attr.Def) * (isCri ? CriticalFactor : 1));

    /// <summary>Returns the chance that a unit counter-attacks, in percent.</summary>
    public float CalculateCounterAttackChance(Character attacker, Character counterAttacker)
    {
        var (percent, added) = Sum(counterAttacker, UtilityCommand.COUNTERATTACK);
        return added + (percent.IsNear(0) ? 1 : percent) * attrStrategy.CalculateCounterAttackChance(attacker.Attr.Rng, counterAttacker.Attr.Rng);
    }

    /// <summary>Returns the chance that a unit intercepts an attacker, in percent.</summary>
    public float CalculateInterceptChance(Character attacker, Character counterAttacker)
    {
        var (percent, added) = Sum(counterAttacker, UtilityCommand.INTERCEPT);
        return added + (1 + percent) * attrStrategy.CalculateInterceptChance(attacker.Attr.Rng, counterAttacker.Attr.Rng);
    }

    (float Percent, float Fixed) Sum(Character unit, UtilityCommand command)
    {
        var changes = GetSomeoneAttributeUtilities(unit.BattleID, command);
        return (changes.Sum(static change => change.percent), changes.Sum(static change => change.fixedValue));
    }

    static int Round(float value) => (int)MathF.Round(value);
}
