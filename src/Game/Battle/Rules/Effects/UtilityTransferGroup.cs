namespace Kelto.BattleScene;

/// <summary>Effects that a status effect casts on other units at a certain moment, for example after each hit.</summary>
public sealed record UtilityTransferGroup(UtilityActiveTiming transferTiming, UtilityRange transferRange, float[] transferRangeData, TargetType transferTarget,
    int transferChance, Utility[] transferUtilies)
{
    /// <summary>Casts the effects on their targets. Returns true if there is a target and all effects have reached all targets.</summary>
    public bool Active(Character holder, bool isCounterAttack) => holder.Fight.Rules.RunNested(() =>
    {
        var targets = FindTransferTargetsFromRange(holder, isCounterAttack);
        var hasReachedAll = targets.Count > 0;
        foreach (var target in targets)
        {
            holder.Fight.Rules.currentUtilitySelected = target;
            foreach (var effect in transferUtilies)
                hasReachedAll &= holder.Fight.Dice.Succeeds(transferChance) && effect.Cast(target, isCounterAttack);
        }
        return hasReachedAll;
    });

    public List<Character> FindTransferTargetsFromRange(Character holder, bool isCounterAttack)
    {
        var rules = holder.Fight.Rules;
        if (transferRange == UtilityRange.Single)
        {
            var one = transferTarget switch
            {
                TargetType.Underers => rules.currentUnderer,
                TargetType.Attacker => rules.currentAttacker,
                TargetType.Self => holder,
                _ => null,
            };
            return one is null ? [] : [one];
        }
        var found = transferRange == UtilityRange.All
            ? holder.Fight.Characters.GetAllCharacter()
            : rules.FindInShape(BattleSystem.MakeShape(transferRange, holder.Position, holder.Forward, transferRangeData));
        return found.FindAll(unit => isCounterAttack ? IsTargetInCounterAttack(holder, unit, rules.currentUnderer) : IsTarget(holder, unit, rules));
    }

    bool IsTarget(Character holder, Character unit, BattleSystem rules) => transferTarget switch
    {
        TargetType.AllAlly => unit.Faction == holder.Faction,
        TargetType.AllFriend => unit.Faction == holder.Faction && unit != holder,
        TargetType.AllEnemy => unit.Faction != holder.Faction,
        TargetType.Underers => rules.hitUnderers.Contains(unit),
        _ => true,
    };

    /// <summary>
    /// Returns whether a unit receives the effects if they are cast during a counter-attack. Most of them then reach only the attacker and the target, but not
    /// the units around them.
    /// </summary>
    bool IsTargetInCounterAttack(Character holder, Character unit, Character? underer) => transferTarget switch
    {
        TargetType.AllAlly => unit == holder,
        TargetType.AllFriend => false,
        TargetType.AllEnemy => unit == underer || unit.Faction == holder.Faction,
        TargetType.All => unit == holder && unit == underer,
        TargetType.Underers => unit == underer,
        _ => true,
    };
}
