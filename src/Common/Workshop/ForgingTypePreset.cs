namespace Kelto;

/// <summary>The draws that give units. A price of 0 means that the draw cannot be paid that way.</summary>
[LoadedAt(LoadTime.MainScene)]
public class ForgingTypePreset : Preset<ForgingTypePreset>
{
    public string name = "";
    public int order, forgingID;
    public string tip = "";
    public int metal, wood, animalProduct, soulStone, crystal;
    public string bannerImage = "";
    public int gachaTime, dailyPaidPrice, singlePrice, multiPrice, dailyFreeCount, ticketID, singlePaidPrice, multiPaidPrice, gachaPoint;
    public string proportitionInfoFileName = "", eventImage = "", banner = "", backgroundImage = "", startDate = "", endDate = "";

    /// <summary>The units that the draw is about.</summary>
    public int[] highlight = [];
    public ShopPreset[] gachaexchanges = [];
    public string exchangeEndDate = "";

    public DateTime Timeparse_(string text) => TimeWindow.Parse(text);

    public bool IsOpen() => TimeWindow.IsOpen(startDate, endDate);

    /// <summary>Without an end there is no exchange.</summary>
    public bool isExchangeOpen() => exchangeEndDate != "" && GameClock.Now < TimeWindow.Parse(exchangeEndDate);
}
