using Kelto.BattleScene;

namespace Kelto;

/// <summary>Everybody in a battle, and the order of their turns.</summary>
public sealed partial class CharacterSystem(Fight fight) : IGameSystem
{
    /// <summary>The player's side by <see cref="Character.BattleID"/>.</summary>
    public OrderedDictionary<int, Character> SabrelDictionary { get; } = [];

    /// <summary>The other side.</summary>
    public OrderedDictionary<int, Character> EnemyDictionary { get; } = [];

    /// <summary>Whoever is first acts next, or acts now.</summary>
    public List<Character> OrderingList { get; private set; } = [];

    /// <summary>Those who have stepped forward to use their ultimates.</summary>
    public List<Character> UltList { get; } = [];

    /// <summary>The first boss of the battle.</summary>
    public Character? Boss_Initial { get; private set; }

    public bool IsBossBattle => Boss_Initial is not null;

    /// <summary>New lists, as all here.</summary>
    public List<Character> AliveList => GetAllCharacter().FindAll(static unit => !unit.IsDead && unit.DeadState != DeadState.Dying);

    /// <summary>With those who fall in this turn's attacks: until their blows are seen, they stand where they stood.</summary>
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

    /// <summary>Lets somebody take part, from now on.</summary>
    public Character Add(Character unit)
    {
        (unit.Faction == Faction.Sabrel ? SabrelDictionary : EnemyDictionary)[unit.BattleID] = unit;
        OrderingList.Add(unit);
        if (unit.IsBoss) Boss_Initial ??= unit;
        return unit;
    }

    /// <summary>Makes room for the foes of the next wave.</summary>
    public void ReleaseEnemies()
    {
        foreach (var enemy in EnemyDictionary.Values)
        {
            enemy.RemoveAllBuffs();
            OrderingList.Remove(enemy);
        }
        EnemyDictionary.Clear();
    }

    /// <summary>All who still stand. In a match both players get the same order.</summary>
    public List<Character> GetAllCharacter()
        => fight is { IsPVP: true, Team: PVPTeamIndex.Team2 } ? [.. EnemyAliveList, .. SabrelAliveList] : [.. SabrelAliveList, .. EnemyAliveList];

    public Character? GetCharacterWithBattleID(int battleID)
        => SabrelDictionary.TryGetValue(battleID, out var unit) || EnemyDictionary.TryGetValue(battleID, out unit) ? unit : null;

    public Character? GetSabrelWithPresetID(int id) => SabrelAliveList.Find(unit => unit.PresetID == id);

    public void AddToUltList(Character unit) => UltList.Add(unit);

    public void RemoveFromUltList(Character unit) => UltList.Remove(unit);

    /// <summary>Null where the order has no such place.</summary>
    public Character? GetOrder(int index) => OrderingList.ElementAtOrDefault(index);

    /// <summary>Whoever acts now, then the ultimates, then everybody by weight.</summary>
    public void SortOrderingList()
    {
        var actor = fight.nowActionCharacter;
        var others = OrderingList.FindAll(unit => unit != actor && !UltList.Contains(unit));
        others.Sort(CompareTurns);
        OrderingList = [.. actor is null ? [] : (Character[])[actor], .. UltList, .. others];
        OrderingList.RemoveAll(static unit => unit.IsDead);
    }

    /// <summary>The place that somebody would take if she had to wait so much longer; -1 before there is an order.</summary>
    public int GetPredictedOrder(Character character, int _weight)
    {
        if (OrderingList.Count == 0) return -1;
        var copy = character.Clone();
        copy.Attr.CurrentWeight += _weight;
        return UltList.Count + AliveList.Count(unit => unit != character && !UltList.Contains(unit) && CompareTurns(unit, copy) < 0);
    }

    /// <summary>Of two who have waited equally long the player's side comes first, in a match that of the first team, then the lower number.</summary>
    int CompareTurns(Character x, Character y)
    {
        var weight = x.Attr.CurrentWeight.CompareTo(y.Attr.CurrentWeight);
        var side = fight is { IsPVP: true, Team: PVPTeamIndex.Team2 } ? y.Faction.CompareTo(x.Faction) : x.Faction.CompareTo(y.Faction);
        return weight != 0 ? weight : side != 0 ? side : x.BattleID.CompareTo(y.BattleID);
    }
}
