using static Kelto.PublicButton;

namespace Kelto.ShopScene;

/// <summary>Asks how many of an item the player wants to buy, and shows the price and the currency left after the purchase.</summary>
public sealed class BuyConfirmUI : UIView<MainShopUIControl>
{
    const int UnlimitedFrom = 999;

    [Authored] public SceneObject itemFrame = null!;
    [Authored] public Text itemName = null!, ownedQuantityText = null!, itemTip = null!, remainderLimitedText = null!, restockText = null!, remainingText = null!;
    [Authored] public Image rarityImg = null!, icon = null!;
    [Authored] public InfoCostUI infoCostUI = null!;
    [Authored] public PublicButton buyBtn = null!, cancelBtn = null!;
    [Authored] public QuantityControlUI quantityControl = null!;

    /// <summary>Contents of a package. They replace the description that other items have.</summary>
    [Authored] public PackageContents gp_itemFrame = null!;

    ShopPreset preset = null!;
    bool canBuyMore;

    public override void Initialize(SceneObject? setRootUI, MainShopUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        cancelBtn.SetBtnListener(() => Hide(false));
        Hide(false);
    }

    /// <param name="_bought">Number of these items that the player has already bought in the current sales period.</param>
    /// <param name="buy">Called with the selected quantity when the player confirms.</param>
    public async Task SetupItemInfo(ShopPreset shopPreset, int _bought, int owned, Action<int> buy)
    {
        preset = shopPreset;
        var item = preset.form is SpoilType.Item or SpoilType.GiftPackage or SpoilType.System ? ItemsPreset.Instance.Find(preset.contentID) : null;
        var left = Math.Min(preset.maximum > 0 ? preset.maximum - _bought : ShopPreset.MostAtOnce, item is null ? ShopPreset.MostAtOnce : item.max - owned);
        canBuyMore = left > 0;

        ownedQuantityText.Value = $"持有 {owned}";
        remainderLimitedText.Value = preset.maximum is > 0 and < UnlimitedFrom ? $"已購買：{_bought}/{preset.maximum}" : "";
        restockText.Value = DescribeRestock(preset);
        infoCostUI.RefreshCost(preset);
        quantityControl.ResetUI();
        quantityControl.SetupMaxQuantity(left);
        quantityControl.SetupExtraUpdateAction(ShowCost);
        ShowCost(quantityControl.curQuantity);
        buyBtn.SetBtnListener(() =>
        {
            Hide(false);
            buy(quantityControl.curQuantity);
        });

        var isPackage = item is { type: SpoilType.GiftPackage };
        itemFrame.ActiveSelf = !isPackage;
        gp_itemFrame.Object.ActiveSelf = isPackage;
        var info = await PresetTools.GetCollectedInfo(preset.form, preset.contentID);
        (icon.Sprite, rarityImg.Sprite, itemName.Value, itemTip.Value) = (info.icon, info.rarityBg, info.name, info.tip);
        if (isPackage) await gp_itemFrame.Show(preset);
    }

    /// <summary>Returns a text that says how often the purchase limit of a shop item begins again; empty if it never does.</summary>
    public static string DescribeRestock(ShopPreset item) => item.maximum is <= 0 or >= UnlimitedFrom ? "" : item.sellPeriodType switch
    {
        SellPeriodType.Daily => "每日補貨",
        SellPeriodType.Weekly => "每週補貨",
        SellPeriodType.Monthly => "每月補貨",
        _ => "",
    };

    void ShowCost(int quantity)
    {
        infoCostUI.RefreshCostText(quantity);
        var missingPrice = preset.PriceDataList.Find(price => !Tools.HasEnough(price, quantity));
        buyBtn.SetBtnState(canBuyMore && missingPrice is null ? ButtonState.Highlight : ButtonState.Disable);
        remainingText.Value = !canBuyMore ? "行囊裡已經放不下了"
            : missingPrice is not null ? $"{GetCurrencyName(missingPrice)}還不夠，慢慢來"
            : string.Join("　", preset.PriceDataList.Select(FormatRemaining));

        string FormatRemaining(PriceData price)
        {
            var owned = PresetTools.GetOwnedQuantity(price.spoilType, price.contentId);
            return $"{owned} → {owned - price.price * quantity}";
        }
    }

    static string GetCurrencyName(PriceData price)
        => price.spoilType == SpoilType.Currency ? Tools.GetSystemText((Currency)price.contentId) : ItemsPreset.Instance.DictID[price.contentId].name;
}
