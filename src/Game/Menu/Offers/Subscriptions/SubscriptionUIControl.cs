namespace Kelto.MainScene;

/// <summary>Page on which the player buys monthly cards.</summary>
public sealed class SubscriptionUIControl : UIControl<SubscriptionUI>
{
    /// <summary>
    /// Tolerance for a wrong clock, in days. If the device shows a date that is more than this before the last login, the player must confirm the date.
    /// </summary>
    const int MaxDaysBack = 2;

    [Authored] public SubscriptionUI m_subscriptionUIView = null!;

    protected override SubscriptionUI View => m_subscriptionUIView;

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        await m_subscriptionUIView.CreateItems();
    }

    public override void ShowUI(EventArgs? e)
    {
        m_subscriptionUIView.Refresh();
        base.ShowUI(e);
    }

    /// <summary>
    /// Asks the player to confirm the date if the clock of the device seems to be behind. The days of a monthly card begin with this date. After a correction of
    /// the clock, the gifts of all days between would arrive at once.
    /// </summary>
    /// <param name="goOn">Runs if the date is right: at once, or when the player has confirmed it.</param>
    public static void ConfirmDate(Action goOn)
    {
        var (last, now) = (User.Player.LastLoginTime, GameTimeController.Now);
        if ((last - now).TotalDays <= MaxDaysBack) goOn();
        else Dialogs.OpenDialog2Button("日期好像不對", $"裝置上的日期是 {now:yyyy/M/d}，你上次來卻是 {last:yyyy/M/d}。\n月卡從裝置上的日期算起。日期不對的話，請先校正再買。",
            PublicButton.Next("日期沒錯", goOn), null);
    }

    /// <summary>Buys a monthly card and shows the rewards that the player receives at once. The daily reward arrives by mail.</summary>
    public async Task Subscribe(SubscriptionPreset card)
    {
        if (IAPProductPreset.Instance.FindByShopPresetID(card.ID) is not { } product || !await GameManager.IAPController!.DoPurchasing(product.productName))
            return;
        m_subscriptionUIView.Refresh();
        Dialogs.OpenSpoilUI(PresetTools.ConvertGiftPresetToSpoilList(card.ID), null, SpoilUI.SpoilGetType.Item);
    }
}
