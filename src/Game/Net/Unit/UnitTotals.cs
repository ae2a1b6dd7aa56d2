/*
 * Computes a unit's attributes on demand from its basic values, its equipped accessories and its
 * soul stones. The GetTotal methods differ just in the functions and options they hand to Total,
 * which adds the three sources up. Combat values and health in points build on these totals.
 * Nothing is cached here, so a change of equipment shows in the next call.
 */
namespace Kelto;

/// <summary>Total attributes of the player's units: their basic values with the bonuses of accessories and soul stones.</summary>
public static class UnitTotals
{
    extension(Sabrel unit)
    {
        /// <summary>Current health in points, from 0 to <see cref="MaxHP"/>.</summary>
        public int HP
        {
            // The unit stores health as a percentage, so the points follow the current maximum: 50
            // with a maximum of 250 gives 125 points.
            get => (int)MathF.Round(unit.Hp / 100 * Tools.GetTotal_MaxHp(unit));
            // Converts points back to a percentage of the unrounded maximum: 100 of 250 points is
            // stored as 40. The division is in floating point because the total is a float.
            set => unit.Hp = value / Tools.GetTotal_MaxHp(unit) * 100;
        }

        public int MaxHP => (int)MathF.Round(Tools.GetTotal_MaxHp(unit));
    }

    extension(Tools)
    {
        public static float GetTotal_MaxHp(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_MaxHp, Tools.GetAccessoryAttribute_Hp, "hp");
        public static float GetTotal_Atk(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_Atk, Tools.GetAccessoryAttribute_Atk, "atk");
        public static float GetTotal_Def(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_Def, Tools.GetAccessoryAttribute_Def, "def");
        // Without a soul stone name, Total skips the soul stone lookup and adds 0 for it.
        public static float GetTotal_Blc(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_Blc, Tools.GetAccessoryAttribute_Blc);
        public static float GetTotal_Agi(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_Agi, Tools.GetAccessoryAttribute_Agi);
        public static float GetTotal_Dex(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_Dex, Tools.GetAccessoryAttribute_Dex);
        public static float GetTotal_Cri(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_Cri, Tools.GetAccessoryAttribute_Cri, "cri");
        public static float GetTotal_Weight(Sabrel sabrel)
            => Total(sabrel, Tools.GetBasic_Weight, Tools.GetAccessoryAttribute_Weight, "weight", hasElement: false);
        public static float GetTotal_Tan(Sabrel sabrel) => Total(sabrel, Tools.GetBasic_Tan, Tools.GetAccessoryAttribute_Tan, hasElement: false);
        // The minimum of 0 lets a unit without a basic value stay at 0, where the default would
        // raise it to 1.
        public static float GetTotal_Rng(Sabrel sabrel)
            => Total(sabrel, Tools.GetBasic_Rng, Tools.GetAccessoryAttribute_CounterRng, "rng", hasElement: false, minimum: 0);

        // Uses the maximum health, not the current health, so wounds do not lower the result.
        public static int GetCombatValue(Sabrel sabrel)
            => Tools.GetCombatValue(GetTotal_Atk(sabrel), GetTotal_Cri(sabrel), GetTotal_Blc(sabrel), GetTotal_Weight(sabrel),
                GetTotal_MaxHp(sabrel), GetTotal_Def(sabrel), SabrelPreset.Instance.DictID[sabrel.PresetID].weaponType);

        /// <summary>Returns the combat value of the members who can fight. Badly wounded members do not count.</summary>
        public static int GetTeamCombatValue(Team? team)
            => team?.GetMembers().Where(IsSbIDValid).Select(static id => User.SabrelNetwork.SabrelDict[id]).Where(static unit => !unit.IsTooWounded)
                .Sum(GetCombatValue) ?? 0;

        /// <summary>Returns whether the player owns the unit.</summary>
        public static bool IsSbIDValid(long i_id) => i_id != 0 && UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.ContainsKey(i_id) == true;
    }

    /// <param name="hasElement">True if the accessory's bonus depends on the elements of the unit and of the accessory.</param>
    static float Total(Sabrel sabrel, Func<Sabrel, float> basic, Func<AccessoryPreset, int, float> accessoryBonus, string? soulStone = null,
        bool hasElement = true, float minimum = 1)
    {
        var element = SabrelPreset.Instance.DictID[sabrel.PresetID].Element;
        var accessories = 0f;
        foreach (var accessory in Accessories(sabrel))
        {
            var row = AccessoryPreset.Instance.DictID[accessory.PresetID];
            // The element factor scales each accessory's bonus separately, before the sum. Without
            // element dependence the factor is 1.
            accessories += accessoryBonus(row, accessory.Level) * (hasElement ? Tools.GetFiveElementAddition(element, row.fiveElements) : 1);
        }
        // The minimum applies to the basic value alone, before the bonuses: a basic value of 0.4
        // with 12 from accessories and 3 from soul stones gives 1 + 12 + 3 = 16.
        return MathF.Max(basic(sabrel), minimum) + accessories + (soulStone is null ? 0 : SoulFusionTools.GetSoulStoneAttribute(soulStone, sabrel));
    }

    /// <summary>Returns the accessories in the unlocked slots of a unit.</summary>
    static IEnumerable<Accessory> Accessories(Sabrel sabrel)
    {
        // If there is no network instance, this is null and the loop yields nothing. IDs without
        // an owned accessory are skipped too.
        var owned = UserNetwork.GetInstance()?.AccessoryNetwork.AccessoryDict;
        foreach (var id in sabrel.AccessoryArray.Take(sabrel.AccessoryUnlockedSlotCount))
            if (owned?.GetValueOrDefault(id) is { } accessory) yield return accessory;
    }
}
