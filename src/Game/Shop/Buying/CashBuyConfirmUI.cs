/*
 * Fills the dialog for a purchase with real money; the caller opens it after awaiting RefreshInfo.
 * The buy button only runs the caller's action, so the dialog stays open during the payment. It
 * closes on cancel, or when the caller calls Close after a successful purchase.
 */
namespace Kelto.ShopScene;

/// <summary>Asks for confirmation before a purchase with real money, and shows the contents of the product.</summary>
public sealed class CashBuyConfirmUI : Component
{
    const int UnlimitedFrom = 1000;

    [Authored] public PublicButton buyBtn = null!, cancelBtn = null!;
    [Authored] public Image icon = null!, rarityImg = null!;
    [Authored] public Text itemName = null!, itemTip = null!, reminderText = null!;
    [Authored] public PackageContents objContentList = null!;
    [Authored] public InfoCostUI infoCostUI = null!;

    public async Task RefreshInfo(ShopPreset preset, int bought, Action buy)
    {
        buyBtn.SetBtnListener(buy);
        cancelBtn.SetBtnListener(Close);
        infoCostUI.RefreshCost(preset);
        itemName.Value = preset.name;
        SetRemainder(preset, bought);
        await objContentList.Show(preset);
        var info = await PresetTools.GetCollectedInfo(preset.form, preset.contentID);
        (icon.Sprite, rarityImg.Sprite, itemTip.Value) = (info.icon, info.rarityBg, info.tip);
        icon.Object.ActiveSelf = info.icon.Exists();
    }

    public void Close() => Object.ActiveSelf = false;

    void SetRemainder(ShopPreset preset, int bought)
    {
        // At a maximum of 0 the reminder is hidden, so the text set below is not seen.
        reminderText.Object.ActiveSelf = preset.maximum != 0;
        var left = Math.Max(preset.maximum - bought, 0);
        // With a maximum of 1000 and none bought, this shows "1000+"; after one purchase, 999 are
        // left and the text for the sell period appears.
        reminderText.Value = left >= UnlimitedFrom ? $"{left}+" : preset.sellPeriodType switch
        {
            SellPeriodType.Daily => $"每日限定購買{left}次",
            SellPeriodType.Weekly => $"每週限定購買{left}次",
            SellPeriodType.Monthly => $"每月限定購買{left}次",
            _ => $"限定購買{left}次",
        };
    }
}
