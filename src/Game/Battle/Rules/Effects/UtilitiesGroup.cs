namespace Kelto.BattleScene;

/// <summary>Effects that a skill casts together on the units of one kind, each on each with its own luck.</summary>
public sealed record UtilitiesGroup(int chance, TargetType target, Utility[] utilities)
{
    /// <summary>Casts them on whom the attack of this moment reaches.</summary>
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
            _ => rules.rangeCharacters.FindAll(unit => IsMeant(self, unit)),
        });
    }

    /// <summary>Casts them on one unit, if they are meant for somebody like her.</summary>
    public void ActiveUtilitiesToOne(Character self, Character unit)
    {
        if (IsMeant(self, unit)) Cast(self, [unit]);
    }

    bool IsMeant(Character self, Character unit) => target switch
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
