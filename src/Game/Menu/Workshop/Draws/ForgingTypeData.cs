namespace Kelto.MainScene;

/// <summary>A draw of the workshop, whichever table it comes from. A price of 0 means that it cannot be paid that way.</summary>
public sealed class ForgingTypeData
{
    public int id, order;
    public string name = "", tip = "", bannerImage = "", backgroundImage = "", proportitionInfoFileName = "";
    public string startDate = "", endDate = "", exchangeEndDate = "";

    /// <summary>Chooses the page of the shop that has what it costs.</summary>
    public int crystal;
    public int singlePrice, multiPrice, singlePaidPrice, multiPaidPrice, dailyPaidPrice;

    /// <summary>The item that pays for a draw; 0 for none.</summary>
    public int ticketID;

    /// <summary>The units that it is about.</summary>
    public int[] highlight = [];

    /// <summary>What each draw adds to the points.</summary>
    public int pointsEach;

    /// <summary>The points that the player has, and what they can be given for, as the server said last.</summary>
    public int gachaPoint;
    public List<ShopPreset> gachaexchanges = [];

    public bool IsOpen;
    public Sprite? bgImage;

    public ForgingTypeData(ForgingTypePreset preset)
    {
        Take(preset);
        (singlePaidPrice, multiPaidPrice, highlight) = (preset.singlePaidPrice, preset.multiPaidPrice, preset.highlight);
    }

    public ForgingTypeData(SeikoTypePreset preset) => Take(preset);

    /// <summary>Whether the points are still worth something.</summary>
    public bool isExchangeOpen => exchangeEndDate != "" && GameClock.Now < TimeWindow.Parse(exchangeEndDate);

    public bool RecheckIsOpen() => IsOpen = TimeWindow.IsOpen(startDate, endDate);

    public async Task LoadBG()
        => bgImage = backgroundImage == "" ? null : await AddressableTools.LoadAssetSpriteAsync(backgroundImage);

    void Take<T>(DrawPreset<T> row) where T : DrawPreset<T>, new()
    {
        (id, order, name, tip, crystal) = (row.ID, row.order, row.name, row.tip, row.crystal);
        (bannerImage, backgroundImage, proportitionInfoFileName) = (row.bannerImage, row.backgroundImage, row.proportitionInfoFileName);
        (startDate, endDate, exchangeEndDate) = (row.startDate, row.endDate, row.exchangeEndDate);
        (singlePrice, multiPrice, dailyPaidPrice, ticketID) = (row.singlePrice, row.multiPrice, row.dailyPaidPrice, row.ticketID);
        (pointsEach, gachaexchanges) = (row.gachaPoint, [.. row.gachaexchanges]);
        RecheckIsOpen();
    }
}
