namespace Kelto;

/// <summary>
/// Base class of the tables of draws. In a draw, the player pays for a random unit or accessory. A price of 0 means that this currency is not accepted.
/// </summary>
public abstract class DrawPreset<T> : Preset<T> where T : DrawPreset<T>, new()
{
    public string name = "", tip = "";
    public int order, metal, wood, animalProduct, crystal;
    public int singlePrice, multiPrice, dailyPaidPrice, dailyFreeCount;

    /// <summary>ID of the ticket with which the player can pay for a draw; 0 for none.</summary>
    public int ticketID;
    public string bannerImage = "", eventImage = "", banner = "", backgroundImage = "", proportitionInfoFileName = "";
    public string startDate = "", endDate = "", exchangeEndDate = "";

    /// <summary>Number of points that the player receives for each draw, and the items that can be bought with these points.</summary>
    public int gachaPoint;
    public ShopPreset[] gachaexchanges = [];

    public DateTime Timeparse_(string text) => TimeWindow.Parse(text);

    public bool IsOpen() => TimeWindow.IsOpen(startDate, endDate);

    /// <summary>Returns whether points can be exchanged now. Without an end date, they can't.</summary>
    public bool isExchangeOpen() => exchangeEndDate != "" && GameClock.Now < TimeWindow.Parse(exchangeEndDate);
}
