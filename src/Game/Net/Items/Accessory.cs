namespace Kelto;

/// <summary>An accessory that the player owns.</summary>
public class Accessory : ModelBase
{
    public int PresetID;
    public bool Lock;
    public int Level, Exp;
    public int Hp, Atk, Def, CounterRng, Agi, Dex, Cri, Blc, Tan, Weight;

    /// <summary>What it does for anybody, and for the unit that it was made for.</summary>
    public int Buff, PairBuff;

    /// <summary>The unit that wears it; 0 for none.</summary>
    public long SabrelID;
    public DateTime CreateTime;
}
