namespace Kelto;

/// <summary>Table of draws for units.</summary>
[LoadedAt(LoadTime.MainScene)]
public class ForgingTypePreset : DrawPreset<ForgingTypePreset>
{
    public int forgingID, soulStone, gachaTime;

    /// <summary>Prices in paid crystals.</summary>
    public int singlePaidPrice, multiPaidPrice;

    /// <summary>IDs of the units that the draw advertises.</summary>
    public int[] highlight = [];
}
