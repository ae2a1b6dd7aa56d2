namespace Kelto;

/// <summary>What all kinds of draws have in common. A price of 0 means that the draw cannot be paid that way.</summary>
public abstract class DrawPreset<T> : Preset<T> where T : DrawPreset<T>, new()
{
    public string name = "", tip = "";
    public int order, metal, wood, animalProduct, crystal;
    public int singlePrice, multiPrice, dailyPaidPrice, dailyFreeCount;

    /// <summary>The item that pays for a draw; 0 for none.</summary>
    public int ticketID;
    public string bannerImage = "", eventImage = "", banner = "", backgroundImage = "", proportitionInfoFileName = "";
    public string startDate = "", endDate = "", exchangeEndDate = "";

    /// <summary>The points that each draw adds, and what they can be given for.</summary>
    public int gachaPoint;
    public ShopPreset[] gachaexchanges = [];

    public DateTime Timeparse_(string text) => TimeWindow.Parse(text);

    public bool IsOpen() => TimeWindow.IsOpen(startDate, endDate);

    /// <summary>Without an end there is no exchange.</summary>
    public bool isExchangeOpen() => exchangeEndDate != "" && GameClock.Now < TimeWindow.Parse(exchangeEndDate);
}
