using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>
/// A battle in a few lines, without tables. Everybody hits, never by luck, with 200 against a defence of 50, and nobody answers
/// unless she has a weapon for it.
/// </summary>
sealed class SmallFight(Fight? fight = null)
{
    public Fight Fight { get; } = fight ?? new Fight(seed: 7) { Ways = new AllWeaponConfig() };

    public BattleSystem Rules => Fight.Rules;

    /// <param name="asset">How she looks and moves, where that matters.</param>
    public Character Friend(float x = -2, Action<EnemyPreset>? change = null, CharacterCompleteAssetMenu? asset = null)
        => Add(Faction.Sabrel, Fight.Characters.SabrelDictionary.Count, x, change, asset);

    /// <inheritdoc cref="Friend"/>
    public Character Foe(float x = 2, Action<EnemyPreset>? change = null, CharacterCompleteAssetMenu? asset = null)
        => Add(Faction.Monster, Fight.Characters.EnemyDictionary.Count + 5, x, change, asset);

    /// <summary>The effect of a command that stays for so many turns of whoever has it, and acts at the start of each.</summary>
    public static UtilityPreset Lasting(UtilityCommand command, int turns, params string[] args) => Set(new UtilityPreset
    {
        ID = (int)command, utilityCommand = $"{command}", activeTiming = "RoundTurnStart", updateTiming = "RoundTurn", duration = turns,
    }, args);

    /// <summary>The effect of a command that acts at once and is gone.</summary>
    public static UtilityPreset Instant(UtilityCommand command, params string[] args) => Set(new UtilityPreset { ID = (int)command, utilityCommand = $"{command}" }, args);

    public static Utility Give(Character unit, UtilityPreset row, Character? source = null)
    {
        UtilityFactory.CreateUtility(row, source?.BattleID ?? 0).Cast(unit, false);
        return unit.buffList.LastOrDefault()!;
    }

    /// <summary>Lets somebody have her turn and attack, and ends it. The records stay until the next turn.</summary>
    public AttackAction Strike(Character attacker, params Character[] targets)
    {
        Begin(attacker);
        foreach (var target in targets) Fight.AddToClickTargets(target);
        Fight.LandAt(attacker.Position);
        Fight.Attack();
        Fight.EndTurn();
        return Rules.roundAction.attackActions[0];
    }

    /// <summary>Gives somebody the turn, whoever's it would be. False where she cannot take it.</summary>
    public bool Begin(Character unit)
    {
        foreach (var other in Fight.Characters.OrderingList) other.Attr.CurrentWeight = other == unit ? 0 : 100;
        Fight.Characters.SortOrderingList();
        return Fight.StartTurn();
    }

    public void Pass(Character unit)
    {
        Begin(unit);
        Fight.EndTurn();
    }

    public static ActiveSkill Skill(Character owner, Action<ActiveSkillPreset>? change = null)
    {
        var row = new ActiveSkillPreset { damagePower = 100 };
        change?.Invoke(row);
        return new ActiveSkill(row, owner);
    }

    Character Add(Faction side, int battleID, float x, Action<EnemyPreset>? change, CharacterCompleteAssetMenu? asset)
    {
        var row = new EnemyPreset
        {
            ID = battleID, weaponType = "Throw", hp = [1000], atk = [200], def = [50], agi = [1000], dex = [1], cri = [0], blc = [100],
            rng = 2, weight = 100, unyong = [10, 10],
        };
        change?.Invoke(row);
        var unit = new Character(Fight, row, battleID, 1, asset) { Faction = side, Position = new Vector3(x, 0, 0) };
        unit.NormalAttack = Skill(unit);
        return Fight.Characters.Add(unit);
    }

    static UtilityPreset Set(UtilityPreset row, string[] args)
    {
        (row.arg_1, row.arg_2, row.arg_3) = (args.ElementAtOrDefault(0) ?? "", args.ElementAtOrDefault(1) ?? "", args.ElementAtOrDefault(2) ?? "");
        return row;
    }
}
