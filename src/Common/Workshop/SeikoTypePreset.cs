namespace Kelto;

/// <summary>The draws that give accessories.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SeikoTypePreset : Preset<SeikoTypePreset>
{
    public string name = "";
    public int order, seikoID, metal, wood, animalProduct, ore, crystal;
    public string tip = "", bannerImage = "", proportitionInfoFileName = "";
    public int dailyPaidPrice;
    public string dailyFreeMultiCount = "";
    public int singlePrice, multiPrice, dailyFreeCount, ticketID, gachaPoint;
    public string eventImage = "", banner = "", backgroundImage = "", startDate = "", endDate = "";
    public ShopPreset[] gachaexchanges = [];
    public string exchangeEndDate = "";

    public DateTime Timeparse_(string text) => TimeWindow.Parse(text);

    public bool IsOpen() => TimeWindow.IsOpen(startDate, endDate);

    /// <summary>Without an end there is no exchange.</summary>
    public bool isExchangeOpen() => exchangeEndDate != "" && GameClock.Now < TimeWindow.Parse(exchangeEndDate);
}
