namespace Kelto.BattleScene;

/// <summary>Finds the formation that a companion makes with its allies, and applies the formation's effects.</summary>
public sealed class FormationSystem(Fight fight)
{
    const int MinUnits = 3, MaxUnits = 5;

    /// <summary>
    /// Returns the largest formation that has an enemy inside; null if there is none. Of several formations with the same number of units, only the most
    /// regular one is considered.
    /// </summary>
    /// <param name="positionOf">Returns the position of a unit, either the current one or the one after its move.</param>
    public Formation? Find(Character actor, Func<Character, Vector3> positionOf)
    {
        var allies = fight.Characters.SabrelAliveList.Where(unit => unit != actor).ToList();
        for (var size = Math.Min(MaxUnits, allies.Count + 1); size >= MinUnits; size--)
        {
            var limits = GetLimits((FormationType)size);
            // Try every combination. Otherwise, the order of the units in the team would decide whether a formation is found.
            var best = GetCombinations(allies, size - 1, 0).Select(others => Formation.Create([actor, .. others], positionOf)).OfType<Formation>()
                .Where(formation => formation.Fits(limits)).MinBy(static formation => formation.Irregularity);
            if (best is not null && fight.Characters.EnemyAliveList.Exists(enemy => best.Contains(positionOf(enemy)))) return best;
        }
        return null;
    }

    public IEnumerable<Character> FindEnemiesInside(Formation formation) => fight.Characters.EnemyAliveList.Where(enemy => formation.Contains(enemy.Position));

    /// <summary>
    /// Applies a formation. Its members gain morale, and the enemies inside the polygon lose morale. Both also receive status effects, which depend on the
    /// companions in the formation.
    /// </summary>
    public void Launch(Character actor, Formation formation, List<UtilityActing> seen)
    {
        if (FormationPreset.Instance.Find(formation.Type) is not { } row) return;
        var enemies = FindEnemiesInside(formation).ToList();
        // The effects of the formation can kill enemies. Record their deaths as part of the end of the turn, when dead units are removed.
        fight.Rules.RecordForTurnEnd();
        fight.Rules.currentUtilityActings = seen;
        // Set the waiting time of the current unit first. An enemy that loses all morale below moves to the end of the turn order, and must then also wait for
        // this unit.
        actor.SetNormalWeight();

        // Remove the status effects of the unit's previous formation.
        actor.RemoveBuff(static buff => buff.UtilitySource == UtilitySourceType.Formation, isRemoveAll: true);
        var units = SabrelPreset.Instance.FindAll(formation.Members.Select(static unit => unit.PresetID)).ToList();
        foreach (var member in formation.Members)
            AddEffects(member, units.SelectMany(static unit => unit.friendFormationUtilityIDs), formation.Type, row.icon);
        foreach (var enemy in enemies) AddEffects(enemy, units.SelectMany(static unit => unit.enemyFormationUtilityIDs), formation.Type, row.icon);
        foreach (var member in formation.Members) member.AddUnyoungValue(row.formationUnyong[0], fight.Rules.OnUnyoungSet);
        foreach (var enemy in enemies) enemy.AddUnyoungValue(row.formationUnyong[1], fight.Rules.OnUnyoungSet);
        fight.Rules.RecordForTurnEnd();
    }

    /// <summary>Adds status effects of a formation to a unit. Of several effects with the same command, the unit keeps the strongest.</summary>
    static void AddEffects(Character unit, IEnumerable<int> effects, FormationType type, string icon)
    {
        foreach (var row in UtilityPreset.Instance.GetIDsCloneArray([.. effects]))
        {
            row.icon = icon;
            var effect = UtilityFactory.CreateUtility(row, unit.BattleID, UtilitySourceType.Formation, type);
            var present = unit.buffList.Find(buff => buff.UtilitySource == UtilitySourceType.Formation && buff.Command == effect.Command);
            if (present is not null && GetStrength(present, unit) >= GetStrength(effect, unit)) continue;
            if (present is not null) unit.RemoveBuff(present);
            effect.Cast(unit, false);
        }
    }

    static float GetStrength(Utility effect, Character unit)
    {
        var attributes = unit.Attr;
        float? whole = effect.Command switch
        {
            UtilityCommand.ATK => attributes.Atk,
            UtilityCommand.DEF => attributes.Def,
            UtilityCommand.RNG => attributes.Rng,
            UtilityCommand.BLC => attributes.Blc,
            UtilityCommand.WEIGHT => attributes.Weight,
            UtilityCommand.AGI => attributes.Agi,
            UtilityCommand.AGIP => attributes.Agip,
            UtilityCommand.DEX => attributes.Dex,
            UtilityCommand.DEXP => attributes.Dexp,
            UtilityCommand.CRI => attributes.Cri,
            UtilityCommand.COUNTERATTACK => attributes.CounterAttackProbability,
            UtilityCommand.EXHIT => attributes.ExtraHitNum,
            UtilityCommand.UNYONG => attributes.CurrentUnyong,
            UtilityCommand.CRIDAMAGE_UNDERER or UtilityCommand.CRIDAMAGE_ATTACKER => 1.5f,
            _ => null,
        };
        return whole is { } value ? effect.Number(1) + effect.PercentageOf(0, value) : 0;
    }

    static FormationConfig GetLimits(FormationType type)
    {
        var limits = ConfigTools.GameConfig ?? throw new InvalidOperationException("GameConfig, which limits formations, has not been loaded.");
        return type switch
        {
            FormationType.Triangle => limits.TriangleFormationConfig,
            FormationType.Rectangle => limits.RectangleFormationConfig,
            _ => limits.PentagonFormationConfig,
        };
    }

    /// <summary>Returns all combinations of <paramref name="count"/> units from the list.</summary>
    static IEnumerable<IEnumerable<Character>> GetCombinations(List<Character> from, int count, int first)
    {
        if (count == 0) yield return [];
        else
            for (var i = first; i < from.Count; i++)
                foreach (var others in GetCombinations(from, count - 1, i + 1)) yield return others.Prepend(from[i]);
    }
}
