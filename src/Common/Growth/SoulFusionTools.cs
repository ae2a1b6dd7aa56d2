namespace Kelto;

/// <summary>What the soul stones of a unit do for her.</summary>
public static class SoulFusionTools
{
    /// <summary>The state of a slot whose stone does more than usual.</summary>
    public const int GreatSuccess = 1;

    /// <summary>What they add to "hp", "atk", "def", "cri", "weight" or "rng". A stone that does not suit the unit adds nothing.</summary>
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

    /// <summary>Whether an effect is for units of her weapon and element.</summary>
    public static bool IsMatch(ReformContentsPreset effect, SabrelPreset unit)
        => (effect.weapontypeArray is [] || effect.weapontypeArray.Contains(unit.weaponType))
            && (effect.fiveElementArray is [] || effect.fiveElementArray.Contains(unit.fiveElements));
}
