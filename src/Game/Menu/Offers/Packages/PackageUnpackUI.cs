/*
 * Prepares the purchase window for one package and shows it when its icon and contents have
 * loaded. ShowCost recalculates the price, the remaining amounts and the confirm button, once on
 * opening and again whenever the quantity changes. Confirming only hands the quantity to the
 * caller, which has to close the window itself.
 */
using Kelto.ShopScene;

namespace Kelto.MainScene;

/// <summary>Purchase window of a package, with its contents, its price and the quantity to buy.</summary>
public sealed class PackageUnpackUI : Component
{
    /// <summary>
    /// Maximums from this value on count as unlimited, as do those of 0 or less: no purchase count
    /// appears. With a maximum of 5 and 2 bought, the text ends in 2/5.
    /// </summary>
    const int UnlimitedFrom = 999;

    [Authored] public Image m_PackageRarityBg = null!, m_PackageIcon = null!;
    [Authored] public Text m_PackageName = null!, m_remainderLimitedText = null!, restockText = null!, m_contentsTitle = null!, m_remainingText = null!;
    [Authored] public PackageContents m_contents = null!;
    [Authored] public InfoCostUI m_cost = null!;
    [Authored] public QuantityControlUI m_quantity = null!;
    [Authored] public PublicButton m_CancelButton = null!, m_ConfirmButton = null!;

    ShopPreset package = null!;

    /// <param name="buy">Called with the quantity when the player confirms.</param>
    public async Task Open(ShopPreset package, Action<int> buy)
    {
        // Set before anything else, because ShowCost reads the field and not the parameter.
        this.package = package;
        var bought = User.ShopNetwork.GetBought(package);
        m_PackageName.Value = package.name;
        m_remainderLimitedText.Value = package.maximum is > 0 and < UnlimitedFrom ? $"已購買：{bought}/{package.maximum}" : "";
        restockText.Value = BuyConfirmUI.DescribeRestock(package);
        m_contentsTitle.Value = ItemTipsUI.GetTitle(ItemsPreset.Instance.DictID[package.contentID]);
        m_cost.RefreshCost(package);
        m_quantity.ResetUI();
        // The store sells a package for real money only one at a time.
        m_quantity.SetupMaxQuantity(Tools.IsCashItem(package.ID) ? 1 : Math.Max(package.maximum - bought, 0));
        m_quantity.SetupExtraUpdateAction(ShowCost);
        ShowCost(m_quantity.curQuantity);
        m_CancelButton.SetBtnListener(Close);
        m_ConfirmButton.SetBtnListener(() => buy(m_quantity.curQuantity), static () => Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.MaterialNotEnough)));

        var info = await PresetTools.GetCollectedInfo(package.form, package.contentID);
        await m_contents.Show(package, () => Dialogs.itemInfoBoxUIControl.ShowInfoBox(info, -1));
        (m_PackageIcon.Sprite, m_PackageRarityBg.Sprite, Object.ActiveSelf) = (info.icon, info.rarityBg, true);
    }

    public void Close() => Object.ActiveSelf = false;

    void ShowCost(int quantity)
    {
        var isCash = Tools.IsCashItem(package.ID);
        // The game cannot check real money in advance, so the button stays active for such
        // packages; otherwise the player must own enough for the whole quantity.
        m_ConfirmButton.SetBtnState(isCash || Tools.HasEnough(package.ID, quantity) ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable);
        m_remainingText.Value = "會用真的錢付款";
        if (isCash) return;
        m_cost.RefreshCostText(quantity);
        m_remainingText.Value = string.Join("　", package.PriceDataList.Select(price =>
        {
            var owned = PresetTools.GetOwnedQuantity(price.spoilType, price.contentId);
            // Owning 500 at a price of 120 and a quantity of 3 gives 500 → 140. The second number
            // is negative if the player has too little.
            return $"持有 {owned} → {owned - price.price * quantity}";
        }));
    }
}
