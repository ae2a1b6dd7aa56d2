namespace Kelto.BattleScene;

/// <summary>Finds out which formation somebody makes with her friends, and what it does.</summary>
public sealed class FormationSystem(Fight fight)
{
    const int Fewest = 3, Most = 5;

    /// <summary>The largest one that has foes inside; of those the most regular.</summary>
    /// <param name="placeOf">Where everybody stands, or will stand.</param>
    public Formation? Find(Character actor, Func<Character, Vector3> placeOf)
    {
        var friends = fight.Characters.SabrelAliveList.Where(unit => unit != actor).ToList();
        for (var size = Math.Min(Most, friends.Count + 1); size >= Fewest; size--)
        {
            var limits = LimitsOf((FormationType)size);
            var best = Choose(friends, size - 1, 0).Select(others => Formation.Of([actor, .. others], placeOf)).OfType<Formation>()
                .Where(formation => formation.Fits(limits)).MinBy(static formation => formation.Irregularity);
            if (best is not null && fight.Characters.EnemyAliveList.Exists(foe => best.Holds(placeOf(foe)))) return best;
        }
        return null;
    }

    public IEnumerable<Character> FoesIn(Formation formation) => fight.Characters.EnemyAliveList.Where(foe => formation.Holds(foe.Position));

    /// <summary>The members take heart, the foes inside lose it, and what each member brings works on all of them.</summary>
    /// <param name="seen">Takes what there is to see of it.</param>
    public void Launch(Character actor, Formation formation, List<UtilityActing> seen)
    {
        if (FormationPreset.Instance.Find(formation.Type) is not { } row) return;
        var foes = FoesIn(formation).ToList();
        // Whom it fells leaves the field when the turn ends.
        fight.Rules.NoteForEnd();
        fight.Rules.currentUtilityActings = seen;
        // Whoever loses all heart now waits for her next turn, too.
        actor.SetNormalWeight();

        // What she had from her last formation is over.
        actor.RemoveBuff(static buff => buff.UtilitySource == UtilitySourceType.Formation, isRemoveAll: true);
        var units = SabrelPreset.Instance.FindAll(formation.Members.Select(static unit => unit.PresetID)).ToList();
        foreach (var member in formation.Members)
            Strengthen(member, units.SelectMany(static unit => unit.friendFormationUtilityIDs), formation.Type, row.icon);
        foreach (var foe in foes) Strengthen(foe, units.SelectMany(static unit => unit.enemyFormationUtilityIDs), formation.Type, row.icon);
        foreach (var member in formation.Members) member.AddUnyoungValue(row.formationUnyong[0], fight.Rules.OnUnyoungSet);
        foreach (var foe in foes) foe.AddUnyoungValue(row.formationUnyong[1], fight.Rules.OnUnyoungSet);
        fight.Rules.NoteForEnd();
    }

    /// <summary>Of each kind somebody has one effect of a formation: the one that is worth most to her.</summary>
    static void Strengthen(Character unit, IEnumerable<int> effects, FormationType type, string icon)
    {
        foreach (var row in UtilityPreset.Instance.GetIDsCloneArray([.. effects]))
        {
            row.icon = icon;
            var effect = UtilityFactory.CreateUtility(row, unit.BattleID, UtilitySourceType.Formation, type);
            var present = unit.buffList.Find(buff => buff.UtilitySource == UtilitySourceType.Formation && buff.Command == effect.Command);
            if (present is not null && WorthOf(present, unit) >= WorthOf(effect, unit)) continue;
            if (present is not null) unit.RemoveBuff(present);
            effect.Cast(unit, false);
        }
    }

    static float WorthOf(Utility effect, Character unit)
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
        return whole is { } value ? effect.Number(1) + effect.Share(0, value) : 0;
    }

    static FormationConfig LimitsOf(FormationType type)
    {
        var limits = ConfigTools.GameConfig ?? throw new InvalidOperationException("GameConfig, which limits formations, has not been loaded.");
        return type switch
        {
            FormationType.Triangle => limits.TriangleFormationConfig,
            FormationType.Rectangle => limits.RectangleFormationConfig,
            _ => limits.PentagonFormationConfig,
        };
    }

    /// <summary>All ways to choose so many of them.</summary>
    static IEnumerable<IEnumerable<Character>> Choose(List<Character> from, int count, int first)
    {
        if (count == 0) yield return [];
        else
            for (var i = first; i < from.Count; i++)
                foreach (var others in Choose(from, count - 1, i + 1)) yield return others.Prepend(from[i]);
    }
}
