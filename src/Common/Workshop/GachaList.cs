namespace Kelto.Networking;

/// <summary>A draw in the workshop, with the player's remaining draws and points.</summary>
public class GachaList
{
    public eGachaType eType;
    public int ID;

    /// <summary>Remaining draws of today: for paid crystals, free single ones, and free draws of ten.</summary>
    public int paidCount, freeCount, freeMultiCount;
    public int gachaPoint;

    /// <summary>The items that the player can buy with the points of this draw.</summary>
    public List<ShopPreset> gachaexchanges = [];
    public DateTime startDate, endDate, exchangeEndDate;
}
