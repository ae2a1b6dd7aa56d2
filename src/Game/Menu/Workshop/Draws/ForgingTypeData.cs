namespace Kelto.MainScene;

/// <summary>A workshop draw, in which the player pays for random units or accessories. A price of 0 means that this way to pay is not available.</summary>
public sealed class ForgingTypeData
{
    public int id, order;
    public string name = "", tip = "", bannerImage = "", backgroundImage = "", proportitionInfoFileName = "";
    public string startDate = "", endDate = "", exchangeEndDate = "";

    /// <summary>Defines which shop opens if the player has too few crystals. 1 or more: shop 1, which sells crystals. 0 or less: shop 2.</summary>
    public int crystal;
    public int singlePrice, multiPrice, singlePaidPrice, multiPaidPrice, dailyPaidPrice;

    /// <summary>ID of the ticket item with which the player can pay for the workshop draw; 0 if tickets are not accepted.</summary>
    public int ticketID;

    /// <summary>IDs of the units that the workshop draw advertises.</summary>
    public int[] highlight = [];

    /// <summary>Exchange points that the player receives for each unit or accessory from this workshop draw.</summary>
    public int pointsEach;

    /// <summary>The player's exchange points and the shop items that they can buy, from the last server response.</summary>
    public int gachaPoint;
    public List<ShopPreset> gachaexchanges = [];

    public bool IsOpen;
    public Sprite? bgImage;

    public ForgingTypeData(ForgingTypePreset preset)
    {
        CopyFrom(preset);
        (singlePaidPrice, multiPaidPrice, highlight) = (preset.singlePaidPrice, preset.multiPaidPrice, preset.highlight);
    }

    public ForgingTypeData(SeikoTypePreset preset) => CopyFrom(preset);

    /// <summary>True while the player can still spend the exchange points.</summary>
    public bool isExchangeOpen => exchangeEndDate != "" && GameClock.Now < TimeWindow.Parse(exchangeEndDate);

    public bool RecheckIsOpen() => IsOpen = TimeWindow.IsOpen(startDate, endDate);

    public async Task LoadBG()
        => bgImage = backgroundImage == "" ? null : await AddressableTools.LoadAssetSpriteAsync(backgroundImage);

    void CopyFrom<T>(DrawPreset<T> row) where T : DrawPreset<T>, new()
    {
        (id, order, name, tip, crystal) = (row.ID, row.order, row.name, row.tip, row.crystal);
        (bannerImage, backgroundImage, proportitionInfoFileName) = (row.bannerImage, row.backgroundImage, row.proportitionInfoFileName);
        (startDate, endDate, exchangeEndDate) = (row.startDate, row.endDate, row.exchangeEndDate);
        (singlePrice, multiPrice, dailyPaidPrice, ticketID) = (row.singlePrice, row.multiPrice, row.dailyPaidPrice, row.ticketID);
        (pointsEach, gachaexchanges) = (row.gachaPoint, [.. row.gachaexchanges]);
        RecheckIsOpen();
    }
}
