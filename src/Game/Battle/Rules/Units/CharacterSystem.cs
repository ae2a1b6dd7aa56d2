using Kelto.BattleScene;

namespace Kelto;

/// <summary>All units of a battle, and the order of their turns.</summary>
public sealed partial class CharacterSystem(Fight fight) : IGameSystem
{
    /// <summary>All companions in the battle. The key is the <see cref="Character.BattleID"/>.</summary>
    public OrderedDictionary<int, Character> SabrelDictionary { get; } = [];

    /// <summary>All enemies in the battle. The key is the <see cref="Character.BattleID"/>.</summary>
    public OrderedDictionary<int, Character> EnemyDictionary { get; } = [];

    /// <summary>The turn order. The first unit is the one that acts now or next.</summary>
    public List<Character> OrderingList { get; private set; } = [];

    /// <summary>Units that have moved to the front of the turn order to use their ultimates.</summary>
    public List<Character> UltList { get; } = [];

    /// <summary>The first boss that appeared in the battle; null if there was none.</summary>
    public Character? Boss_Initial { get; private set; }

    public bool IsBossBattle => Boss_Initial is not null;

    /// <summary>All living units. Each call returns a new list, which the caller may change.</summary>
    public List<Character> AliveList => GetAllCharacter().FindAll(static unit => !unit.IsDead && unit.DeadState != DeadState.Dying);

    /// <summary>All living units, and those that die in the attacks of this turn. The latter stay visible until the animation shows their death.</summary>
    public List<Character> StandingList
        => [.. AliveList, .. fight.Rules.roundAction.attackActions.SelectMany(static action => action.deadCharacters)];

    public List<Character> SabrelAliveList => [.. SabrelDictionary.Values.Where(static unit => !unit.IsDead && unit.DeadState != DeadState.Dying)];

    public List<Character> EnemyAliveList => [.. EnemyDictionary.Values.Where(static unit => !unit.IsDead)];

    public List<Character> SabrelBattleList => [.. SabrelDictionary.Values];

    public void Release()
    {
        SabrelDictionary.Clear();
        EnemyDictionary.Clear();
        OrderingList.Clear();
        UltList.Clear();
    }

    /// <summary>Adds a unit to the battle and to the turn order.</summary>
    public Character Add(Character unit)
    {
        (unit.Faction == Faction.Sabrel ? SabrelDictionary : EnemyDictionary)[unit.BattleID] = unit;
        OrderingList.Add(unit);
        if (unit.IsBoss) Boss_Initial ??= unit;
        return unit;
    }

    /// <summary>Removes all enemies, so that the next wave can be created.</summary>
    public void ReleaseEnemies()
    {
        foreach (var enemy in EnemyDictionary.Values)
        {
            enemy.RemoveAllBuffs();
            OrderingList.Remove(enemy);
        }
        EnemyDictionary.Clear();
    }

    /// <summary>Returns all living units. In a match, the first team comes first, so that both players' clients have the same order.</summary>
    public List<Character> GetAllCharacter()
        => fight is { IsPVP: true, Team: PVPTeamIndex.Team2 } ? [.. EnemyAliveList, .. SabrelAliveList] : [.. SabrelAliveList, .. EnemyAliveList];

    public Character? GetCharacterWithBattleID(int battleID)
        => SabrelDictionary.TryGetValue(battleID, out var unit) || EnemyDictionary.TryGetValue(battleID, out unit) ? unit : null;

    public Character? GetSabrelWithPresetID(int id) => SabrelAliveList.Find(unit => unit.PresetID == id);

    public void AddToUltList(Character unit) => UltList.Add(unit);

    public void RemoveFromUltList(Character unit) => UltList.Remove(unit);

    /// <summary>Returns the unit at this place in the turn order, or null if the order is shorter.</summary>
    public Character? GetOrder(int index) => OrderingList.ElementAtOrDefault(index);

    /// <summary>
    /// Sorts the turn order: first the current unit, then the units that have moved to the front for their ultimates, then all others by waiting time.
    /// </summary>
    public void SortOrderingList()
    {
        var actor = fight.nowActionCharacter;
        var others = OrderingList.FindAll(unit => unit != actor && !UltList.Contains(unit));
        others.Sort(CompareTurns);
        OrderingList = [.. actor is null ? [] : (Character[])[actor], .. UltList, .. others];
        OrderingList.RemoveAll(static unit => unit.IsDead);
    }

    /// <summary>
    /// Returns the number of units that would act before this one if its waiting time were longer by <paramref name="_weight"/>. Returns -1 if there is no turn
    /// order yet.
    /// </summary>
    public int GetPredictedOrder(Character character, int _weight)
    {
        if (OrderingList.Count == 0) return -1;
        var copy = character.Clone();
        copy.Attr.CurrentWeight += _weight;
        return UltList.Count + AliveList.Count(unit => unit != character && !UltList.Contains(unit) && CompareTurns(unit, copy) < 0);
    }

    /// <summary>
    /// If two units have the same waiting time, companions act before enemies, and in a match the first team before the second. On the same side, the lower ID
    /// acts first.
    /// </summary>
    int CompareTurns(Character x, Character y)
    {
        var weight = x.Attr.CurrentWeight.CompareTo(y.Attr.CurrentWeight);
        var side = fight is { IsPVP: true, Team: PVPTeamIndex.Team2 } ? y.Faction.CompareTo(x.Faction) : x.Faction.CompareTo(y.Faction);
        return weight != 0 ? weight : side != 0 ? side : x.BattleID.CompareTo(y.BattleID);
    }
}
