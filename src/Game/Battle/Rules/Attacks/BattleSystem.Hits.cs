namespace Kelto.BattleScene;

// Calculates and applies single hits.
public sealed partial class BattleSystem
{
    /// <summary>Calculates a hit without applying it. In a match between players, the server can decide the result.</summary>
    public void PrecalculateDamage(Character attacker, Character underer, ActiveSkill skill, ActiveSkillType type, CounterAttackType counterAttackType, DamageAction hit)
    {
        (currentAttacker, currentUnderer, currentUtilitySelected) = (attacker, underer, underer);
        var isFriendBuff = CheckIsFriendBuff(attacker, underer, skill);
        var rolled = fight.MatchServer?.TakeDamage(underer) ?? Roll();
        rolled.isFriendBuff = isFriendBuff;
        Damages.Add(rolled);
        hit.CopyByDamageTemp(rolled);

        if (counterAttackType == CounterAttackType.CounterAttack) fight.Overrides.CheckGMCounterDamage(hit);
        else if (counterAttackType == CounterAttackType.Intercept) fight.Overrides.CheckGMInterceptDamage(hit);
        else fight.Overrides.CheckGMDamage(hit);

        DamageTemp Roll()
        {
            var rolled = isFriendBuff
                ? new DamageTemp { underer = underer, undererBattleID = underer.BattleID }
                : fight.Strategy.CalculateSingleDamage(attacker, underer, type, counterAttackType, skill.DamagePower, skill.FixedDamage, skill.ExAtkPowers);
            if (!rolled.isMiss) rolled.unyong = attacker.Attr.CalculateUnyongDelta();
            return rolled;
        }
    }

    /// <summary>Returns whether a skill only supports an ally and causes no damage.</summary>
    public bool CheckIsFriendBuff(Character attacker, Character underer, ActiveSkill skill)
        => attacker.Faction == underer.Faction && skill.DamagePower.IsNear(0) && skill.FixedDamage.IsNear(0) && skill.ExAtkPowers.Length == 0;

    /// <summary>Applies a hit: changes health and morale, and activates the status effects that react to the hit.</summary>
    public void CalculateDamage(Character attacker, Character underer, CounterAttackType counterAttackType, DamageAction hit)
    {
        var isCounter = counterAttackType == CounterAttackType.CounterAttack;
        if (hit.isMiss)
        {
            missUnderers.Add(underer);
            underer.AddUnyoungValue(underer.Attr.CurrentUnyongDelta.unyongMin, OnUnyoungSet);
            UseBuff(attacker, isCounter, UtilityActiveTiming.AnyAttackMiss);
            UseBuff(underer, isCounter, UtilityActiveTiming.UnderAttackDodge);
            return;
        }
        if (underer.FindBuff(static buff => buff.Command == UtilityCommand.INVINCIBLE) is { } shelter)
        {
            hit.damage = 0;
            hit.hp_Remaining = underer.GetHp();
            shelter.AddUtilityActing(UtilityActing.UtilityActingType.acting, underer);
            return;
        }

        underer.AddHp(-hit.damage, OnAnyCharacterHpChanged);
        hit.hp_Remaining = underer.GetHp();
        foreach (var buff in underer.buffList.OfType<Utility_DamageReflect>().ToArray()) buff.DamageReflect(underer, attacker, hit.damage);
        foreach (var buff in attacker.buffList) (buff as Utility_HitNumberConvert)?.Hit();
        ChangeMorale(attacker, underer, hit.unyong);
        underer.Attr.TotalHurt += hit.damage;
        attacker.Attr.TotalDamage += hit.damage;

        UseBuff(attacker, isCounter, UtilityActiveTiming.AnyAttackHit);
        UseBuff(underer, isCounter, UtilityActiveTiming.UnderAttackHit);
        if (!isCounter) hitUnderers.Add(underer);
        if (!hit.isCri) return;
        criUnderers.Add(underer);
        UseBuff(attacker, isCounter, UtilityActiveTiming.AnyAttackCri);
        UseBuff(underer, isCounter, UtilityActiveTiming.UnderAttackCri);
    }

    /// <summary>
    /// Changes the morale of both units after a hit. The attacker gains the given amount, and an enemy of the player loses it. Only half of the amount counts
    /// if the hit unit is not the selected target.
    /// An enemy with full morale loses half of it, but only if the amount is at least a third of its maximum health.
    /// </summary>
    void ChangeMorale(Character attacker, Character underer, int unyong)
    {
        var isMonster = underer.Faction == Faction.Monster;
        if (underer.UnyongState == UnyongState.Normal)
        {
            if (fight.LastClickTarget is { } target && underer != target) unyong = (int)MathF.Round(unyong / 2f);
            if (isMonster) underer.AddUnyoungValue(-unyong, OnUnyoungSet);
        }
        else if (underer.UnyongState == UnyongState.Encouragement && isMonster && unyong >= underer.GetMaxHp() / 3)
            underer.SetUnyoungValue(Character.HalfUnyong, OnUnyoungSet);
        attacker.AddUnyoungValue(unyong, OnUnyoungSet);
    }
}
