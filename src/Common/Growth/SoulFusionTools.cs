namespace Kelto;

/// <summary>
/// Calculates what soul stones add to the attributes of a unit. Soul stones are items that the player inserts into the three slots of a unit.
/// </summary>
public static class SoulFusionTools
{
    /// <summary>Status of a slot if its soul stone had a great success. The stone then has its stronger effect.</summary>
    public const int GreatSuccess = 1;

    /// <summary>
    /// Returns what the soul stones add to an attribute: "hp", "atk", "def", "cri", "weight" or "rng". Stones for other weapon types or elements add nothing.
    /// </summary>
    public static int GetSoulStoneAttribute(string i_attribute, Sabrel sabrel)
    {
        var unit = SabrelPreset.Instance.DictID[sabrel.PresetID];
        var sum = 0;
        foreach (var (stone, status) in sabrel.SoulFusionArray.Zip(sabrel.SoulFusionStatusArray))
        {
            if (SoulStonePreset.Instance.Find(stone) is not { } row) continue;
            if (ReformContentsPreset.Instance.Find(status == GreatSuccess ? row.gSkillId : row.skillId) is not { } effect) continue;
            if (!IsMatch(effect, unit)) continue;
            sum += i_attribute switch
            {
                "hp" => effect.hp,
                "atk" => effect.atk,
                "def" => effect.def,
                "cri" => effect.cri,
                "weight" => effect.weight,
                "rng" => effect.rng,
                _ => 0,
            };
        }
        return sum;
    }

    /// <summary>Returns whether an effect applies to the weapon type and element of a unit.</summary>
    public static bool IsMatch(ReformContentsPreset effect, SabrelPreset unit)
        => (effect.weapontypeArray is [] || effect.weapontypeArray.Contains(unit.weaponType))
            && (effect.fiveElementArray is [] || effect.fiveElementArray.Contains(unit.fiveElements));
}
