namespace Kelto.BattleScene;

/// <summary>
/// Effects that a skill casts on the same targets. All have the same chance to reach a target, in percent. Chance decides separately for each effect and
/// target.
/// </summary>
public sealed record UtilitiesGroup(int chance, TargetType target, Utility[] utilities)
{
    /// <summary>Casts the effects on the targets of the current attack.</summary>
    public void ActiveUtilities(Character self)
    {
        if (utilities.Length == 0) return;
        var rules = self.Fight.Rules;
        Cast(self, target switch
        {
            TargetType.Self => [self],
            TargetType.Selected => rules.currentUtilitySelected is { } selected ? [selected] : [],
            TargetType.Underers => [.. rules.hitUnderers],
            TargetType.Attacker => [],
            _ => rules.rangeCharacters.FindAll(unit => IsTarget(self, unit)),
        });
    }

    /// <summary>Casts the effects on one unit, if the unit is on the side for which they are intended.</summary>
    public void ActiveUtilitiesToOne(Character self, Character unit)
    {
        if (IsTarget(self, unit)) Cast(self, [unit]);
    }

    bool IsTarget(Character self, Character unit) => target switch
    {
        TargetType.AllAlly => unit.Faction == self.Faction,
        TargetType.AllFriend => unit.Faction == self.Faction && unit != self,
        TargetType.AllEnemy => unit.Faction != self.Faction,
        TargetType.Attacker => false,
        _ => true,
    };

    void Cast(Character self, List<Character> units)
    {
        foreach (var unit in units)
            foreach (var effect in utilities)
                if (chance >= self.Fight.Dice.Percent()) effect.Cast(unit, false);
    }
}
