namespace Kelto.MainScene;

/// <summary>A draw of the workshop, whichever table it comes from. A price of 0 means that it cannot be paid that way.</summary>
public sealed class ForgingTypeData
{
    public int id, order;
    public string name, tip, bannerImage, backgroundImage, proportitionInfoFileName, startDate, endDate, exchangeEndDate;

    /// <summary>Chooses the page of the shop that has what it costs.</summary>
    public int crystal;
    public int singlePrice, multiPrice, singlePaidPrice, multiPaidPrice, dailyPaidPrice;

    /// <summary>The item that pays for a draw; 0 for none.</summary>
    public int ticketID;

    /// <summary>The units that it is about.</summary>
    public int[] highlight = [];

    /// <summary>What each draw adds to the points.</summary>
    public readonly int pointsEach;

    /// <summary>The points that the player has, and what they can be given for, as the server said last.</summary>
    public int gachaPoint;
    public List<ShopPreset> gachaexchanges;

    public bool IsOpen;
    public Sprite? bgImage;

    public ForgingTypeData(ForgingTypePreset preset)
    {
        (id, order, name, tip, crystal) = (preset.ID, preset.order, preset.name, preset.tip, preset.crystal);
        (bannerImage, backgroundImage, proportitionInfoFileName) = (preset.bannerImage, preset.backgroundImage, preset.proportitionInfoFileName);
        (startDate, endDate, exchangeEndDate) = (preset.startDate, preset.endDate, preset.exchangeEndDate);
        (singlePrice, multiPrice, dailyPaidPrice, ticketID) = (preset.singlePrice, preset.multiPrice, preset.dailyPaidPrice, preset.ticketID);
        (singlePaidPrice, multiPaidPrice, highlight) = (preset.singlePaidPrice, preset.multiPaidPrice, preset.highlight);
        (pointsEach, gachaexchanges) = (preset.gachaPoint, [.. preset.gachaexchanges]);
        RecheckIsOpen();
    }

    public ForgingTypeData(SeikoTypePreset preset)
    {
        (id, order, name, tip, crystal) = (preset.ID, preset.order, preset.name, preset.tip, preset.crystal);
        (bannerImage, backgroundImage, proportitionInfoFileName) = (preset.bannerImage, preset.backgroundImage, preset.proportitionInfoFileName);
        (startDate, endDate, exchangeEndDate) = (preset.startDate, preset.endDate, preset.exchangeEndDate);
        (singlePrice, multiPrice, dailyPaidPrice, ticketID) = (preset.singlePrice, preset.multiPrice, preset.dailyPaidPrice, preset.ticketID);
        (pointsEach, gachaexchanges) = (preset.gachaPoint, [.. preset.gachaexchanges]);
        RecheckIsOpen();
    }

    /// <summary>Whether the points are still worth something.</summary>
    public bool isExchangeOpen => exchangeEndDate != "" && GameClock.Now < TimeWindow.Parse(exchangeEndDate);

    public bool RecheckIsOpen() => IsOpen = TimeWindow.IsOpen(startDate, endDate);

    public async Task LoadBG()
        => bgImage = backgroundImage == "" ? null : await AddressableTools.LoadAssetSpriteAsync(backgroundImage, ReleaseMode.Default);
}
