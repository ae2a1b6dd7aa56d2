namespace Kelto;

/// <summary>Table of the draws in which the player receives a random unit.</summary>
[LoadedAt(LoadTime.MainScene)]
public class ForgingTypePreset : DrawPreset<ForgingTypePreset>
{
    public int forgingID, soulStone, gachaTime;

    /// <summary>Prices of one draw and of ten draws, in crystals that the player has bought with real money.</summary>
    public int singlePaidPrice, multiPaidPrice;

    /// <summary>IDs of the featured units, which the player receives with a higher probability.</summary>
    public int[] highlight = [];
}
