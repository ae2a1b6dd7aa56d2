/*
 * Fills the purchase dialog and reports a confirmed purchase. SetupUI stores the event args, fills
 * the fixed parts and hands UpdatePrice to the quantity control, so that prices, tip and confirm
 * button follow the chosen quantity. The dialog itself buys nothing: the confirm button closes it
 * and passes the quantity to the okAction of the args.
 */
using static Kelto.PublicButton;

namespace Kelto.DormScene;

/// <summary>Shows what the player buys, the quantity and the price. The player needs enough of both currencies.</summary>
public sealed class BuyFurnitureUI : UIView<BuyFurnitureUIControl>
{
    const string PlacementTip = "※配置購買時，一次只能購買一件家具。", MaxTip = "※部分已達購買上限傢俱，將不列入購買清單中。", SoldOut = "已經買到上限了。";

    /// <summary>Height of the dialog, in UI units.</summary>
    const float Height = 696;

    /// <summary>Height of the dialog for a theme, which has no quantity buttons, in UI units.</summary>
    const float HeightOfTheme = 588;

    [Authored] public SceneObject box = null!;
    [Authored] public FurnitureIcon commodityImage = null!;
    [Authored] public Text commodityNameText = null!, typeText = null!, limitText = null!, tipText = null!;
    [Authored] public QuantityControlUI amountGroup = null!;
    [Authored] public FurniturePriceUI price = null!;
    [Authored] public PublicButton okButton = null!, cancelButton = null!;

    /// <summary>Color of a price that the player can pay.</summary>
    [Authored] public Color enough;

    /// <summary>Color of a price that the player cannot pay.</summary>
    [Authored] public Color notEnough;

    /// <summary>
    /// Set by SetupUI and read by UpdatePrice and the confirm handler, so neither may run before
    /// the first SetupUI.
    /// </summary>
    BuyFurnitureUIEventArgs content = null!;

    public override void Initialize(SceneObject? setRootUI, BuyFurnitureUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        cancelButton.SetBtnListener(Close);
        okButton.SetBtnListener(() =>
        {
            Close();
            content.okAction(amountGroup.curQuantity);
        });
    }

    public void SetupUI(BuyFurnitureUIEventArgs args)
    {
        content = args;
        commodityImage.Show(args.icon, args.canInteract);
        commodityNameText.Value = args.name;
        typeText.Value = args.description;
        // The limit is capped at 255, which stands for no limit worth showing: 5 gives "/5", 255
        // gives an empty text.
        limitText.Value = args.limitAmount < byte.MaxValue ? $"/{args.limitAmount}" : "";
        box.Rect.Height = args.mode == BuyCommodityMode.Theme ? HeightOfTheme : Height;
        // A theme is bought as one of each item, and its okAction ignores the quantity, so there
        // is nothing to choose.
        amountGroup.Object.ActiveSelf = limitText.Object.ActiveSelf = args.mode != BuyCommodityMode.Theme;
        amountGroup.ResetUI();
        amountGroup.SetupMaxQuantity(args.limitAmount);
        amountGroup.SetupExtraUpdateAction(UpdatePrice);
        // Draws the price for the starting quantity, before the player has changed anything.
        UpdatePrice(amountGroup.curQuantity);
    }

    void UpdatePrice(int amount)
    {
        // The args hold unit prices: 300 coins at quantity 3 show as 900.
        price.Show(amount * content.standardCoin, amount * content.premiumCoin);
        var hasStandard = Tools.HasEnoughCurrency(Currency.FurCoinStandard, content.standardCoin, amount);
        var hasPremium = Tools.HasEnoughCurrency(Currency.FurCoinPremium, content.premiumCoin, amount);
        (price.standardText.Color, price.premiumText.Color) = (hasStandard ? enough : notEnough, hasPremium ? enough : notEnough);
        okButton.SetBtnState(hasStandard && hasPremium && content.limitAmount > 0 ? ButtonState.Highlight : ButtonState.Disable);
        // Only one tip fits, so the first match wins: sold out, standard coins short, premium
        // coins short, then the tip of the mode. If both currencies are short, the text names just
        // the standard one, though both prices change color.
        tipText.Value = content.limitAmount == 0 ? SoldOut : !hasStandard ? GetShortageText(Currency.FurCoinStandard) : !hasPremium ? GetShortageText(Currency.FurCoinPremium) : content.mode switch
        {
            BuyCommodityMode.Placement => PlacementTip,
            BuyCommodityMode.Theme when content.isSomeItemMax => MaxTip,
            _ => "",
        };
    }

    static string GetShortageText(Currency currency) => $"{Tools.GetSystemText(currency)}還不夠，慢慢來。";

    void Close() => Rooms.ClosePopOutUI(uiControl, null);
}
