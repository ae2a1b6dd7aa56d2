/*
 * Rates a team as the plain sum of its units' values. For each unit, the effects of its reforms,
 * soul stones and worn accessories are collected once, then Total combines them separately for
 * each attribute, and Tools.GetCombatValue turns the six totals and the weapon type into one
 * number. Nothing is stored, so a call always reflects the account's current belongings.
 */
namespace Server;

// How strong units are, counted as the client shows it, but from the server's own tables and belongings.
public sealed partial class Account
{
    internal long CombatValue(List<Sabrel> team) => team.Sum(CombatValue);

    long CombatValue(Sabrel unit)
    {
        const int greatSuccess = 1;
        var row = Row<SabrelPreset>(unit.PresetID);
        var element = Parser.ToEnum(row.fiveElements, FiveElements.Null);
        var reforms = unit.ReformContentArray.Select(Tables.Find<ReformContentsPreset>).OfType<ReformContentsPreset>().ToList();
        // A slot's status picks one of the stone's two effects. Empty slots and unknown IDs drop
        // out; unlike reforms, stones must also suit the unit.
        var stones = unit.SoulFusionArray.Zip(unit.SoulFusionStatusArray)
            .Select(slot => Tables.Find<SoulStonePreset>(slot.First) is { } stone ? Tables.Find<ReformContentsPreset>(slot.Second == greatSuccess ? stone.gSkillId : stone.skillId) : null)
            .OfType<ReformContentsPreset>().Where(Suits).ToList();
        // Locked slots and accessories no longer owned are skipped, but an owned one without a
        // table row throws a Refusal.
        var worn = unit.AccessoryArray.Take(unit.AccessoryUnlockedSlotCount).Where(Accessories.ContainsKey)
            .Select(id => (Accessories[id].Level, Row: Row<AccessoryPreset>(Accessories[id].PresetID))).ToList();

        return Tools.GetCombatValue(
            Total(AtLevel(row.atk), effect => effect.atk, Tools.GetAccessoryAttribute_Atk, unit.StrengthenATKValue),
            Total(AtLevel(row.cri), effect => effect.cri, Tools.GetAccessoryAttribute_Cri),
            Total(Tools.ComputeLeveledAttribute(row.blc, unit.Level), effect => effect.blc, Tools.GetAccessoryAttribute_Blc, hasStones: false),
            Total(row.weight, effect => effect.weight, Tools.GetAccessoryAttribute_Weight, hasElement: false),
            Total(AtLevel(row.hp), effect => effect.hp, Tools.GetAccessoryAttribute_Hp),
            Total(AtLevel(row.def), effect => effect.def, Tools.GetAccessoryAttribute_Def, unit.StrengthenDEFValue),
            row.weaponType);

        float AtLevel(int[] ends) => Tools.ComputeLeveledAttribute(Array.ConvertAll(ends, end => (float)end), unit.Level);

        // An empty list sets no restriction; otherwise both weapon and element must match.
        bool Suits(ReformContentsPreset effect)
            => (effect.weapontypeArray is [] || effect.weapontypeArray.Contains(row.weaponType)) && (effect.fiveElementArray is [] || effect.fiveElementArray.Contains(row.fiveElements));

        // The minimum of 1 applies before accessories and stones: basic 100 with reforms of -120
        // gives 1, and a stone of 5 makes it 6.
        float Total(float basic, Func<ReformContentsPreset, int> effect, Func<AccessoryPreset, int, float> ofAccessory, int strengthened = 0, bool hasElement = true, bool hasStones = true)
            => MathF.Max(basic + reforms.Sum(effect) + strengthened, 1)
                + worn.Sum(accessory => ofAccessory(accessory.Row, accessory.Level) * (hasElement ? Tools.GetFiveElementAddition(element, accessory.Row.fiveElements) : 1))
                + (hasStones ? stones.Sum(effect) : 0);
    }
}
