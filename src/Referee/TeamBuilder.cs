using Kelto.Networking;

namespace Referee;

/// <summary>Creates the team for a stage.</summary>
static class TeamBuilder
{
    const int LevelsPerStep = 10, MaxSkillLevel = 10;

    /// <summary>Smallest chance of a common reward, in percent. With a chance of 5 %, the player needs about 100 battles for a team of five.</summary>
    const int MinDropChance = 8;

    /// <summary>IDs of the companions, in the order in which the player receives them.</summary>
    static readonly int[] joinOrder = [1, 4, 2, 3, 5];

    /// <summary>Returns the IDs of the first companions, as many as the recommended strength of the stage requires.</summary>
    public static int[] GetMembers(StagePreset stage)
    {
        var count = 1;
        while (count < joinOrder.Length && GetCombatValue(count, 1) < stage.DipPower) count++;
        return joinOrder[..count];
    }

    /// <summary>Returns the level at which these companions reach the recommended strength of the stage.</summary>
    public static int GetLevel(StagePreset stage)
    {
        var (count, level) = (GetMembers(stage).Length, 1);
        while (level < ConstData.CHARACTER_MAX_LEVEL && GetCombatValue(count, level) < stage.DipPower) level++;
        return level;
    }

    /// <summary>Creates companions with skills at level 1 and without accessories.</summary>
    public static Sabrel[] CreateBasic(int[] members, int level) => [.. members.Select(id => Make(id, level, 1))];

    /// <summary>
    /// Creates companions with the usual skill levels for their level. Each has the accessory that increases its strength most, of those that a player commonly
    /// owns at this stage.
    /// </summary>
    public static Sabrel[] CreateEquipped(int[] members, int level, StagePreset stage)
    {
        var step = level / LevelsPerStep;
        var accessories = FindCommonAccessories(stage);
        return [.. members.Select(id => Equip(Make(id, level, (byte)Math.Min(MaxSkillLevel, 1 + step)), accessories, Math.Min(ConstData.ACCESSORY_MAX_LEVEL, step)))];
    }

    /// <summary>Returns the IDs of the accessories that are common rewards of stages with at most the strength of this stage.</summary>
    static List<int> FindCommonAccessories(StagePreset stage)
    {
        var tables = StagePreset.Instance.Datas.Where(other => other.DipPower <= stage.DipPower).Select(static other => other.DropsID).ToHashSet();
        return [.. DropsPreset.Instance.Datas
            .Where(drop => drop.dropsType == SpoilType.Accessory && drop.probability >= MinDropChance && tables.Contains(drop.dropsTableID))
            .Select(static drop => drop.itemID).Distinct()];
    }

    static int GetCombatValue(int count, int level) => CreateBasic(joinOrder[..count], level).Sum(Tools.GetCombatValue);

    static Sabrel Make(int id, int level, byte skillLevel)
        => new() { PresetID = id, Level = level, Hp = 100, WeaponSkillLevel = skillLevel, PassiveSkillLevel = skillLevel, UltimateSkillLevel = skillLevel };

    /// <summary>Equips a companion. The accessories must belong to a player, because the calculation of attributes reads them from there.</summary>
    static Sabrel Equip(Sabrel unit, List<int> accessories, int level)
    {
        var player = UserNetwork.GetInstance() ?? new SceneObject("player").Add<UserNetwork>();
        (unit.ID, unit.AccessoryArray) = (unit.PresetID, [unit.PresetID]);
        player.SabrelNetwork.AddSabrelToDict(unit);
        if (accessories.Count > 0) SetAccessory(accessories.MaxBy(id => { SetAccessory(id); return Tools.GetCombatValue(unit); }));
        return unit;

        void SetAccessory(int accessory)
            => player.AccessoryNetwork.AccessoryDict[unit.ID] = new Accessory { ID = unit.ID, PresetID = accessory, Level = level, SabrelID = unit.ID };
    }
}
