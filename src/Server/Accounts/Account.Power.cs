/*
 * Adds up the combat power of a team, unit by unit. For each unit it gathers the effects of
 * reforms, soul stones and accessories, combines them with the values of the unit's table row into
 * six totals, and lets Tools turn these into one number. It only reads the account.
 */
namespace Server;

// Combat power of units, calculated like on the client, but from the data of the server.
public sealed partial class Account
{
    internal long CombatValue(List<Sabrel> team) => team.Sum(CombatValue);

    long CombatValue(Sabrel unit)
    {
        var row = Row<SabrelPreset>(unit.PresetID);
        var element = row.Element;
        var reforms = unit.ReformContentArray.Select(Tables.Find<ReformContentsPreset>).OfType<ReformContentsPreset>().ToList();
        // A great success selects the stone's gSkillId, any other status its skillId. Lookups that
        // find no row are dropped, and unlike reforms, these effects must also fit the unit.
        var stones = unit.SoulFusionArray.Zip(unit.SoulFusionStatusArray)
            .Select(slot => (Stone: Tables.Find<SoulStonePreset>(slot.First), IsGreat: slot.Second == SoulFusionTools.GreatSuccess))
            .Select(slot => Tables.Find<ReformContentsPreset>((slot.IsGreat ? slot.Stone?.gSkillId : slot.Stone?.skillId) ?? 0))
            .OfType<ReformContentsPreset>().Where(FitsUnit).ToList();
        var accessories = unit.AccessoryArray.Take(unit.AccessoryUnlockedSlotCount).Where(Accessories.ContainsKey)
            .Select(id => (Accessories[id].Level, Row: Row<AccessoryPreset>(Accessories[id].PresetID))).ToList();

        var balance = Tools.ComputeLeveledAttribute(row.blc, unit.Level);
        // Balance takes no soul stones, and weight neither grows with the level nor gets the
        // element factor.
        return Tools.GetCombatValue(
            Total(AtLevel(row.atk), effect => effect.atk, Tools.GetAccessoryAttribute_Atk, unit.StrengthenATKValue),
            Total(AtLevel(row.cri), effect => effect.cri, Tools.GetAccessoryAttribute_Cri),
            Total(balance, effect => effect.blc, Tools.GetAccessoryAttribute_Blc, hasStones: false),
            Total(row.weight, effect => effect.weight, Tools.GetAccessoryAttribute_Weight, hasElement: false),
            Total(AtLevel(row.hp), effect => effect.hp, Tools.GetAccessoryAttribute_Hp),
            Total(AtLevel(row.def), effect => effect.def, Tools.GetAccessoryAttribute_Def, unit.StrengthenDEFValue),
            row.weaponType);

        float AtLevel(int[] ends) => Tools.ComputeLeveledAttribute(Array.ConvertAll(ends, end => (float)end), unit.Level);

        // An empty array sets no restriction.
        bool FitsUnit(ReformContentsPreset effect)
            => (effect.weapontypeArray is [] || effect.weapontypeArray.Contains(row.weaponType))
                && (effect.fiveElementArray is [] || effect.fiveElementArray.Contains(row.fiveElements));

        // The minimum of 1 applies before accessories and stones are added. Example: a basic value
        // of 50 with reforms of -60 counts as 1, and an accessory worth 10 at factor 1 makes it
        // 11.
        float Total(float basic, Func<ReformContentsPreset, int> effect, Func<AccessoryPreset, int, float> accessoryValue,
            int strengthened = 0, bool hasElement = true, bool hasStones = true)
            => MathF.Max(basic + reforms.Sum(effect) + strengthened, 1)
                + accessories.Sum(accessory => accessoryValue(accessory.Row, accessory.Level) * (hasElement ? Harmony(accessory.Row) : 1))
                + (hasStones ? stones.Sum(effect) : 0);

        float Harmony(AccessoryPreset accessory) => Tools.GetFiveElementAddition(element, accessory.fiveElements);
    }
}
