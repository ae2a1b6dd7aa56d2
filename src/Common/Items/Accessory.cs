namespace Kelto;

/// <summary>An accessory that the player owns.</summary>
public class Accessory : ModelBase
{
    public int PresetID;
    public bool Lock;
    public int Level, Exp;
    public int Hp, Atk, Def, CounterRng, Agi, Dex, Cri, Blc, Tan, Weight;

    /// <summary>IDs of its effect for every unit, and of the additional effect for the unit that it was made for.</summary>
    public int Buff, PairBuff;

    /// <summary>ID of the unit that has equipped the accessory; 0 for none.</summary>
    public long SabrelID;
    public DateTime CreateTime;

    /// <summary>Calculates the attributes from the tables.</summary>
    /// <param name="sbPresetID">Table ID of the unit that has equipped it; 0 for none.</param>
    public void SetAttribute(int sbPresetID)
    {
        if (AccessoryPreset.Instance.Find(PresetID) is not { } row) return;
        Hp = AtLevel(Tools.GetAccessoryAttribute_Hp);
        Atk = AtLevel(Tools.GetAccessoryAttribute_Atk);
        Def = AtLevel(Tools.GetAccessoryAttribute_Def);
        CounterRng = AtLevel(Tools.GetAccessoryAttribute_CounterRng);
        Agi = AtLevel(Tools.GetAccessoryAttribute_Agi);
        Dex = AtLevel(Tools.GetAccessoryAttribute_Dex);
        Cri = AtLevel(Tools.GetAccessoryAttribute_Cri);
        Blc = AtLevel(Tools.GetAccessoryAttribute_Blc);
        Tan = AtLevel(Tools.GetAccessoryAttribute_Tan);
        Weight = AtLevel(Tools.GetAccessoryAttribute_Weight);
        SetBuff(row);
        SetPairBuff(row, sbPresetID);

        int AtLevel(Func<AccessoryPreset, int, float> attribute) => (int)MathF.Round(attribute(row, Level));
    }

    public void SetBuff(AccessoryPreset preset) => Buff = ByLevel(preset.buff, preset.buff_3, preset.buff_6, preset.buff_9);

    public void SetPairBuff(AccessoryPreset preset, int sbPresetID)
        => PairBuff = sbPresetID == preset.pairCharacterID ? ByLevel(preset.pairbuff, preset.pairbuff_3, preset.pairbuff_6, preset.pairbuff_9) : 0;

    int ByLevel(int first, int fromThree, int fromSix, int fromNine)
        => Level switch { <= 2 => first, <= 5 => fromThree, <= 8 => fromSix, _ => fromNine };
}
