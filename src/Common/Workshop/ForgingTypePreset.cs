namespace Kelto;

/// <summary>The draws that give units.</summary>
[LoadedAt(LoadTime.MainScene)]
public class ForgingTypePreset : DrawPreset<ForgingTypePreset>
{
    public int forgingID, soulStone, gachaTime;

    /// <summary>The prices in crystals that were paid for.</summary>
    public int singlePaidPrice, multiPaidPrice;

    /// <summary>The units that the draw is about.</summary>
    public int[] highlight = [];
}
