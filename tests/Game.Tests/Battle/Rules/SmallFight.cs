using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>
/// A small battle without table files. Every attack hits and is never critical. Units have 200 attack and 50 defence. Only units with a melee weapon
/// counter-attack.
/// </summary>
sealed class SmallFight(Fight? fight = null)
{
    public Fight Fight { get; } = fight ?? new Fight(seed: 7) { MovementConfig = new AllWeaponConfig() };

    public BattleSystem Rules => Fight.Rules;

    /// <summary>Adds a unit to the player's side.</summary>
    /// <param name="x">Position on the X axis.</param>
    /// <param name="change">Changes the values of the unit; null to keep the defaults.</param>
    /// <param name="asset">Model and animations of the unit; null if the test needs none.</param>
    public Character AddCompanion(float x = -2, Action<EnemyPreset>? change = null, CharacterCompleteAssetMenu? asset = null)
        => Add(Faction.Sabrel, Fight.Characters.SabrelDictionary.Count, x, change, asset);

    /// <summary>Adds a unit to the other side.</summary>
    /// <param name="x">Position on the X axis.</param>
    /// <param name="change">Changes the values of the unit; null to keep the defaults.</param>
    /// <param name="asset">Model and animations of the unit; null if the test needs none.</param>
    public Character AddEnemy(float x = 2, Action<EnemyPreset>? change = null, CharacterCompleteAssetMenu? asset = null)
        => Add(Faction.Monster, Fight.Characters.EnemyDictionary.Count + 5, x, change, asset);

    /// <summary>Returns the table row of a status effect that acts at the start of each turn of its unit.</summary>
    /// <param name="turns">Duration, in turns of the unit.</param>
    /// <param name="args">Arguments of the command.</param>
    public static UtilityPreset CreateStatusEffect(UtilityCommand command, int turns, params string[] args) => Set(new UtilityPreset
    {
        ID = (int)command, utilityCommand = $"{command}", activeTiming = "RoundTurnStart", updateTiming = "RoundTurn", duration = turns,
    }, args);

    /// <summary>Returns the table row of a status effect that acts once and then ends.</summary>
    public static UtilityPreset CreateInstantEffect(UtilityCommand command, params string[] args) => Set(new UtilityPreset { ID = (int)command, utilityCommand = $"{command}" }, args);

    public static Utility AddEffect(Character unit, UtilityPreset row, Character? source = null)
    {
        UtilityFactory.CreateUtility(row, source?.BattleID ?? 0).Cast(unit, false);
        return unit.buffList.LastOrDefault()!;
    }

    /// <summary>Plays a whole turn in which a unit attacks, and returns the first action. The results of the turn stay available until the next turn.</summary>
    public AttackAction Attack(Character attacker, params Character[] targets)
    {
        BeginTurn(attacker);
        foreach (var target in targets) Fight.AddToClickTargets(target);
        Fight.SetLandingPosition(attacker.Position);
        Fight.Attack();
        Fight.EndTurn();
        return Rules.roundAction.attackActions[0];
    }

    /// <summary>Starts the turn of a unit, even if another unit is first in the turn order. Returns false if the unit cannot act.</summary>
    public bool BeginTurn(Character unit)
    {
        foreach (var other in Fight.Characters.OrderingList) other.Attr.CurrentWeight = other == unit ? 0 : 100;
        Fight.Characters.SortOrderingList();
        return Fight.StartTurn();
    }

    public void PassTurn(Character unit)
    {
        BeginTurn(unit);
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
