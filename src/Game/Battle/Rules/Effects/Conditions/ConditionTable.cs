namespace Kelto.BattleScene;

/// <summary>
/// Contains a function for each kind of condition. The function receives the unit and the arguments of the condition, and returns whether the condition is met.
/// In conditions about allies, the first argument is their maximum distance from the unit in world units; 0 means any distance.
/// </summary>
static class ConditionTable
{
    static readonly Dictionary<ConditionCommand, Func<Character, string[], bool>> all = new()
    {
        [ConditionCommand.FriendSurronding_Number] = static (unit, args) => Compare(FindAllies(unit, args).Count(), args[1], args[2]),
        [ConditionCommand.FriendSurranding_AnySabrel] = static (unit, args) => FindAllies(unit, args).Any(),
        [ConditionCommand.FriendSurranding_Sabrel_ID] = static (unit, args) => FindAllies(unit, args).Any(ally => ally.PresetID == Parser.ToInt(args[1])),
        // For this condition, the first argument is an element and not a distance. <c>FindAllies</c> reads it as the number 0, which means allies at any
        // distance.
        [ConditionCommand.FriendSurranding_Elements] = static (unit, args) => FindAllies(unit, args).Any(ally => Is(ally.FiveElements, args[0])),
        [ConditionCommand.FriendSurranding_WeaponType] = static (unit, args) => FindAllies(unit, args).Any(ally => IsAmong(ally.WeaponType, args[1..])),
        [ConditionCommand.FriendSurronding_CharacterType] = static (unit, args) => FindAllies(unit, args).Any(ally => IsAmong(ally.CharacterType, args[1..])),
        [ConditionCommand.FriendSurronding_HP] = static (unit, args) => FindAllies(unit, args).Any(ally => CompareHp(ally, args[1], args[2])),

        [ConditionCommand.Attribute_NowHP] = static (unit, args) => Compare(unit.GetHp(), args[0], args[1]),
        [ConditionCommand.Attribute_MaxHP] = static (unit, args) => CompareHp(unit, args[0], args[1]),
        [ConditionCommand.Attribute_ATK] = static (unit, args) => Compare(unit.Attr.Atk, args[0], args[1]),
        [ConditionCommand.Attribute_DEF] = static (unit, args) => Compare(unit.Attr.Def, args[0], args[1]),
        [ConditionCommand.Attribute_AGI] = static (unit, args) => Compare(unit.Attr.Agi, args[0], args[1]),
        [ConditionCommand.Attribute_DEX] = static (unit, args) => Compare(unit.Attr.Dex, args[0], args[1]),
        [ConditionCommand.Attribute_CRI] = static (unit, args) => Compare(unit.Attr.Cri, args[0], args[1]),
        [ConditionCommand.Attribute_BLC] = static (unit, args) => Compare(unit.Attr.Blc, args[0], args[1]),
        [ConditionCommand.Attribute_UNYONG] = static (unit, args) => Compare(unit.GetUnyoungValue(), args[0], args[1]),

        [ConditionCommand.WeaponType] = static (unit, args) => IsAmong(unit.WeaponType, args),
        [ConditionCommand.CharacterType] = static (unit, args) => IsAmong(unit.CharacterType, args),
        [ConditionCommand.EnemyLevel] = static (unit, args) => Is(unit.EnemyLevelType, args[0]),
        [ConditionCommand.FiveElements] = static (unit, args) => Is(unit.FiveElements, args[0]),
        [ConditionCommand.UtilityID] = static (unit, args) => unit.ContainsBuff(buff => buff.ID == Parser.ToInt(args[0])),
        [ConditionCommand.Height] = static (unit, args) => Compare(MathF.Round(unit.Position.Y), args[0], args[1]),
    };

    /// <summary>Returns the check for a command, or null if the condition is always met.</summary>
    public static Func<Character, string[], bool>? Find(ConditionCommand command) => all.GetValueOrDefault(command);

    /// <summary>
    /// Returns the unit's allies within the distance that the first argument defines. Copies of the unit itself (with the same ID in the table) don't count.
    /// </summary>
    static IEnumerable<Character> FindAllies(Character unit, string[] args)
    {
        var distance = Parser.ToFloat(args[0]);
        return unit.Fight.Characters.GetAllCharacter().Where(ally => ally.Faction == unit.Faction && ally.PresetID != unit.PresetID
            && (distance <= 0 || Tools.GetDistanceHorizon(ally.Position, unit.Position) <= distance));
    }

    static bool Is<T>(T value, string name) where T : struct, Enum => value.Equals(Parser.ToEnum(name, default(T)));

    static bool IsAmong<T>(T value, string[] names) where T : struct, Enum => Array.Exists(names, name => Is(value, name));

    /// <summary>Returns whether the comparison of the unit's health with a percentage of its maximum health is true.</summary>
    /// <param name="sign">Comparison operator, such as ">=".</param>
    /// <param name="percent">Percentage of the maximum health, from 0 to 100.</param>
    static bool CompareHp(Character unit, string sign, string percent)
        => Compare(unit.GetHp(), sign, unit.GetMaxHp() * Parser.ToFloat(percent) / 100);

    static bool Compare(float value, string sign, string other) => Compare(value, sign, Parser.ToFloat(other));

    static bool Compare(float value, string sign, float other) => Parser.ToLogic(sign) switch
    {
        Logic.Greater => value > other,
        Logic.GreaterOrEquals => value >= other,
        Logic.Equals => value == other,
        Logic.NotEquals => value != other,
        Logic.LessOrEquals => value <= other,
        Logic.Less => value < other,
        _ => false,
    };
}
