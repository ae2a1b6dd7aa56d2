namespace Kelto.MainScene;

/// <summary>Page on which the player buys monthly cards.</summary>
public sealed class SubscriptionUIControl : UIControl<SubscriptionUI>
{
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

    /// <summary>Buys a monthly card and shows the rewards that the player receives at once. The daily reward arrives by mail.</summary>
    public async Task Subscribe(SubscriptionPreset card)
    {
        if (IAPProductPreset.Instance.FindByShopPresetID(card.ID) is not { } product || !await GameManager.IAPController!.DoPurchasing(product.productName))
            return;
        m_subscriptionUIView.Refresh();
        Dialogs.OpenSpoilUI(PresetTools.ConvertGiftPresetToSpoilList(card.ID), null, SpoilUI.SpoilGetType.Item);
    }
}
