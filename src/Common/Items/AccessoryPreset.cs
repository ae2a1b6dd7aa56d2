namespace Kelto;

/// <summary>Table of accessories. Each attribute has its value at level 0, and with the prefix <c>max</c> the value at level 9.</summary>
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

    /// <summary>IDs of the effects that the accessory has from level 0, 3, 6 and 9.</summary>
    public int buff, buff_3, buff_6, buff_9;
    public string tip = "";

    /// <summary>ID of the row in <see cref="DismantlingPreset"/>.</summary>
    public int dismantling;

    /// <summary>ID of the unit for which the accessory has additional effects, and the IDs of these effects from level 0, 3, 6 and 9.</summary>
    public int pairCharacterID, pairbuff, pairbuff_3, pairbuff_6, pairbuff_9;
}
