namespace Kelto.Networking;

/// <summary>A kind of draw that the workshop offers, and how far the player is with it.</summary>
public class GachaList
{
    public eGachaType eType;
    public int ID;

    /// <summary>How many are left today for paid crystals, for free, and ten at a time for free.</summary>
    public int paidCount, freeCount, freeMultiCount;
    public int gachaPoint;

    /// <summary>What the points can be given for.</summary>
    public List<ShopPreset> gachaexchanges = [];
    public DateTime startDate, endDate, exchangeEndDate;
}
