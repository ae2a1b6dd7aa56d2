namespace Kelto;

/// <summary>The accessories. Each attribute has its value at level 0 and, as <c>max…</c>, the one at level 9.</summary>
[LoadedAt(LoadTime.Login)]
public class AccessoryPreset : Preset<AccessoryPreset>
{
    public string name = "", icon = "";
    public int rarity;
    public FiveElements fiveElements;
    public AccessoryStyle style;
    public AccessoryType type;
    public int hp, maxHp, atk, maxAtk, def, maxDef, counterRng, maxCounterRng, agi, maxAgi, dex, maxDex, cri, maxCri;
    public int blc, maxBlc, tan, maxTan, weight, maxWeight;

    /// <summary>The effects from the levels 0, 3, 6 and 9 on.</summary>
    public int buff, buff_3, buff_6, buff_9;
    public string tip = "";

    /// <summary>The row that says what taking it apart gives.</summary>
    public int dismantling;

    /// <summary>The unit in whose hands the accessory has further effects, and these.</summary>
    public int pairCharacterID, pairbuff, pairbuff_3, pairbuff_6, pairbuff_9;
}
