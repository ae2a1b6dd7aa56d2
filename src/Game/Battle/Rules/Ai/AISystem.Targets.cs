namespace Kelto.BattleScene;

// Selects the targets of computer-controlled units.
public sealed partial class AISystem
{
    /// <summary>
    /// Returns the enemies that a unit may attack. A status effect can make the unit angry at certain enemies: it may then attack only these. Otherwise, it may
    /// attack all except hidden enemies and those that it fears.
    /// </summary>
    public static List<Character> GetEnemies(Character attacker)
    {
        var rules = attacker.Fight.Rules;
        var enemies = GetTargetCharacters(attacker, FactionLimitation.Enemy);
        var provokers = enemies.FindAll(enemy => rules.IsAngryAt(attacker, enemy));
        return provokers.Count > 0 ? provokers : enemies.FindAll(enemy => !rules.IsHidden(attacker, enemy) && !rules.IsAfraidOf(attacker, enemy));
    }

    /// <summary>Selects the enemy that a unit attacks. Returns null if there is none.</summary>
    public static Character? SelectEnemy(Character attacker)
    {
        var enemies = GetEnemies(attacker);
        return enemies.Exists(enemy => attacker.Fight.Rules.IsAngryAt(attacker, enemy)) ? GetRandomFromList(enemies) : GetEnemiesByAiStrategy(attacker, enemies);
    }

    /// <summary>Returns the living allies or enemies of a unit.</summary>
    static List<Character> GetTargetCharacters(Character attacker, FactionLimitation side)
    {
        var characters = attacker.Fight.Characters;
        return (attacker.Faction, side) switch
        {
            (Faction.Sabrel, FactionLimitation.Enemy) or (Faction.Monster, FactionLimitation.Friend) => characters.EnemyAliveList,
            (Faction.Monster, FactionLimitation.Enemy) or (Faction.Sabrel, FactionLimitation.Friend) => characters.SabrelAliveList,
            _ => [],
        };
    }

    static Character? GetEnemiesByAiStrategy(Character attacker, List<Character> enemies) => attacker.AiStrategy switch
    {
        AiStrategy.FiveElementCounter => GetLowest(enemies, enemy => ((int)Tools.IsFiveElementCounter(attacker.FiveElements, enemy.FiveElements), enemy.GetHp())),
        AiStrategy.ClosestInDistance => GetLowest(enemies, enemy => Vector3.Distance(attacker.Position, enemy.Position)),
        AiStrategy.LowestHp => GetLowest(enemies, static enemy => enemy.GetHp()),
        AiStrategy.LowestCombatValue => GetLowest(enemies, Tools.GetCombatValue),
        AiStrategy.HighestCombatValue => GetLowest(enemies, static enemy => -Tools.GetCombatValue(enemy)),
        _ => null,
    };

    static Character? SelectForUltimate(Character actor) => actor.UltimateSkill?.UltTargetFaction switch
    {
        FactionLimitation.Self => actor,
        FactionLimitation.Friend => GetLowest(GetTargetCharacters(actor, FactionLimitation.Friend), static ally => ally.GetHp()),
        FactionLimitation.Enemy => SelectEnemy(actor),
        FactionLimitation.Anyone => GetRandomFromList(actor.Fight.Characters.AliveList),
        _ => null,
    };

    /// <summary>
    /// Returns the unit with the lowest value; null if the list is empty. If several units have this value, one of them is selected at random.
    /// </summary>
    static Character? GetLowest<T>(List<Character> units, Func<Character, T> measure)
    {
        if (units.Count == 0) return null;
        var min = units.Min(measure);
        return GetRandomFromList(units.FindAll(unit => Equals(measure(unit), min)));
    }

    static Character? GetRandomFromList(List<Character> units) => units.Count == 0 ? null : units[units[0].Fight.Dice.Between(0, units.Count)];

    /// <summary>
    /// Selects additional targets for a unit that can hit several targets in one attack. Each of them must be inside the landing area around the previous
    /// target.
    /// </summary>
    static void SelectExtraTarget(Character actor)
    {
        var fight = actor.Fight;
        for (var i = 0; i < actor.Attr.ExtraHitNum; i++)
        {
            var targets = fight.clickTargets;
            var (start, end) = (targets.Count > 1 ? targets[^2] : actor, targets[^1]);
            var extra = GetEnemies(actor).Find(enemy => !targets.Contains(enemy) && actor.FallArea?.CheckPoint(start, end, enemy.Position) == true);
            if (extra is null) return;
            fight.AddToClickTargets(extra);
        }
    }
}
