namespace Kelto;

/// <summary>Calculates the attributes of units. A unit of the player has a value that depends on its level, plus what reforms and strengthening add.</summary>
public static partial class Tools
{
    /// <summary>Factor for the attributes of an accessory that has the same element as the unit.</summary>
    const float OwnElementFactor = 1.5f;

    /// <summary>
    /// Returns the value of an attribute at a level. The value changes evenly from <paramref name="minValue"/> at the minimum level to
    /// <paramref name="maxValue"/> at the maximum level. Higher levels have the value of the maximum level.
    /// </summary>
    public static float LinearInterpolation(int currentLevel, float minValue, float maxValue, int minLevel, int maxLevel)
        => minValue + (maxValue - minValue) / Math.Abs(maxLevel - minLevel) * (Math.Min(currentLevel, maxLevel) - minLevel);

    /// <summary>Returns the value at a level, from the values at level 1 and level 100. A single value applies to all levels.</summary>
    public static float ComputeLeveledAttribute(float[] attribute, int i_level)
        => attribute.Length == 0 ? 0 : LinearInterpolation(i_level, attribute[0], attribute[Math.Min(1, attribute.Length - 1)], 1, ConstData.CHARACTER_MAX_LEVEL);

    /// <summary>Returns the rounded value at a level, from the values at level 1 and level 100. A single value applies to all levels.</summary>
    public static int ComputeLeveledAttribute(int[] attribute, int i_level)
        => (int)MathF.Round(ComputeLeveledAttribute(Array.ConvertAll(attribute, value => (float)value), i_level));

    public static float GetLevelAttribute_MaxHp(int id, int level) => AtLevel(UnitRow(id).hp, level);
    public static float GetLevelAttribute_Atk(int id, int level) => AtLevel(UnitRow(id).atk, level);
    public static float GetLevelAttribute_Def(int id, int level) => AtLevel(UnitRow(id).def, level);
    public static float GetLevelAttribute_Blc(int id, int level) => ComputeLeveledAttribute(UnitRow(id).blc, level);
    public static float GetLevelAttribute_Agi(int id, int level) => AtLevel(UnitRow(id).agi, level);
    public static float GetLevelAttribute_Dex(int id, int level) => AtLevel(UnitRow(id).dex, level);
    public static float GetLevelAttribute_Cri(int id, int level) => AtLevel(UnitRow(id).cri, level);
    public static float GetLevelAttribute_Rng(int id) => UnitRow(id).rng;

    /// <summary>Returns what the reforms of a unit add to an attribute.</summary>
    public static int GetReformValue(CharacterAttribute attribute, int[]? reformContents)
        => reformContents is null ? 0 : ReformContentsPreset.Instance.GetReformContentsPresetsByIDArray(reformContents).Sum(row => attribute switch
        {
            CharacterAttribute.Hp => row.hp,
            CharacterAttribute.Atk => row.atk,
            CharacterAttribute.Def => row.def,
            CharacterAttribute.Weight => row.weight,
            CharacterAttribute.Rng => row.rng,
            CharacterAttribute.Agi => row.agi,
            CharacterAttribute.Dex => row.dex,
            CharacterAttribute.Cri => row.cri,
            CharacterAttribute.Blc => row.blc,
            CharacterAttribute.Tan => row.tan,
            CharacterAttribute.MoveAngle_ANG => row.ang,
            CharacterAttribute.MoveDistance_SCP => row.scp,
            CharacterAttribute.Unyong => row.unyong,
            _ => row.mtl,
        });

    public static float GetBasic_MaxHp(Sabrel sabrel) => Basic(sabrel, GetLevelAttribute_MaxHp, CharacterAttribute.Hp);
    public static float GetBasic_Atk(Sabrel sabrel) => Basic(sabrel, GetLevelAttribute_Atk, CharacterAttribute.Atk) + sabrel.StrengthenATKValue;
    public static float GetBasic_Def(Sabrel sabrel) => Basic(sabrel, GetLevelAttribute_Def, CharacterAttribute.Def) + sabrel.StrengthenDEFValue;
    public static float GetBasic_Blc(Sabrel sabrel) => Basic(sabrel, GetLevelAttribute_Blc, CharacterAttribute.Blc);
    public static float GetBasic_Agi(Sabrel sabrel) => Basic(sabrel, GetLevelAttribute_Agi, CharacterAttribute.Agi) + sabrel.StrengthenAGIValue;
    public static float GetBasic_Dex(Sabrel sabrel) => Basic(sabrel, GetLevelAttribute_Dex, CharacterAttribute.Dex) + sabrel.StrengthenDEXValue;
    public static float GetBasic_Cri(Sabrel sabrel) => Basic(sabrel, GetLevelAttribute_Cri, CharacterAttribute.Cri);
    public static float GetBasic_Weight(Sabrel sabrel) => Basic(sabrel, (id, _) => UnitRow(id).weight, CharacterAttribute.Weight);
    public static float GetBasic_Tan(Sabrel sabrel) => Basic(sabrel, (id, _) => UnitRow(id).tan, CharacterAttribute.Tan);
    public static float GetBasic_Rng(Sabrel sabrel) => Basic(sabrel, (id, _) => GetLevelAttribute_Rng(id), CharacterAttribute.Rng);

    public static float GetAccessoryAttribute_Hp(AccessoryPreset row, int level) => AtLevel(row.hp, row.maxHp, level);
    public static float GetAccessoryAttribute_Atk(AccessoryPreset row, int level) => AtLevel(row.atk, row.maxAtk, level);
    public static float GetAccessoryAttribute_Def(AccessoryPreset row, int level) => AtLevel(row.def, row.maxDef, level);
    public static float GetAccessoryAttribute_CounterRng(AccessoryPreset row, int level) => AtLevel(row.counterRng, row.maxCounterRng, level);
    public static float GetAccessoryAttribute_Agi(AccessoryPreset row, int level) => AtLevel(row.agi, row.maxAgi, level);
    public static float GetAccessoryAttribute_Dex(AccessoryPreset row, int level) => AtLevel(row.dex, row.maxDex, level);
    public static float GetAccessoryAttribute_Cri(AccessoryPreset row, int level) => AtLevel(row.cri, row.maxCri, level);
    public static float GetAccessoryAttribute_Blc(AccessoryPreset row, int level) => AtLevel(row.blc, row.maxBlc, level);
    public static float GetAccessoryAttribute_Tan(AccessoryPreset row, int level) => AtLevel(row.tan, row.maxTan, level);
    public static float GetAccessoryAttribute_Weight(AccessoryPreset row, int level) => AtLevel(row.weight, row.maxWeight, level);

    public static float GetFiveElementAddition(FiveElements sabrel, FiveElements accessory) => sabrel == accessory ? OwnElementFactor : 1;

    /// <summary>Returns the combat value of a unit, which combines all its attributes in one number.</summary>
    public static int GetCombatValue(float ATK, float CRI, float BLC, float Weight, float HP, float DEF, string WeaponType)
    {
        var offence = (100 + 1.5f * CRI) * ATK / 100 + (BLC + 150) / 200 * 1.5f;
        var defence = HP / 2.5f + (DEF + DEF);
        var factor = WeaponType switch { "Throw" => 1.05f, "Pole" => 1.14f, "Short" => 1.05f, "Heavy" => 1.1f, "Small" => 1.07f, _ => 1 };
        return (int)MathF.Round((offence / (Weight * 0.01f) + defence) * factor);
    }

    static SabrelPreset UnitRow(int id) => SabrelPreset.Instance.DictID[id];

    static float AtLevel(int[] ends, int level) => LinearInterpolation(level, ends[0], ends[1], 1, ConstData.CHARACTER_MAX_LEVEL);

    static float AtLevel(int least, int most, int accessoryLevel)
        => LinearInterpolation(accessoryLevel, least, most, 0, ConstData.ACCESSORY_MAX_LEVEL);

    static float Basic(Sabrel sabrel, Func<int, int, float> atLevel, CharacterAttribute reformed)
        => atLevel(sabrel.PresetID, sabrel.Level) + GetReformValue(reformed, sabrel.ReformContentArray);
}
