namespace Kelto.MainScene;

/// <summary>Page with packages that only players with a monthly card can buy.</summary>
public sealed class PackagesUIControl : UIControl<PackagesUI>
{
    [Authored] public PackagesUI m_packagesUIView = null!;
    [Authored] public PackageUnpackUI m_packageUnpackUI = null!;

    /// <summary>True while the purchase window of a package is open.</summary>
    public bool IsWindowOpen => m_packageUnpackUI.Object.ActiveSelf;

    protected override PackagesUI View => m_packagesUIView;

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        return m_packagesUIView.CreateItems();
    }

    public override void ShowUI(EventArgs? e)
    {
        m_packagesUIView.CreateItems().Forget();
        base.ShowUI(e);
    }

    /// <summary>Opens the purchase window of a package.</summary>
    public Task OnPurchase(ShopPreset package) => LoadUI.Cover(() => m_packageUnpackUI.Open(package, quantity => Buy(package, quantity).Forget()));

    public void SuggestMonthlyCard() => Dialogs.OpenDialog2Button("需要月卡", "禮包是替有月卡的旅人準備的。\n要去看看月卡嗎？",
        static () => SpecialOfferUIControl.GetInstance()!.SetTab(SpecialOfferUI.Tab.Subscription));

    async Task Buy(ShopPreset package, int quantity)
    {
        if (await Pay(package, quantity) is not { } rewards || IsDestroyed) return;
        m_packageUnpackUI.Close();
        m_packagesUIView.CreateItems().Forget();
        Dialogs.OpenSpoilUI(rewards, null, Tools.IsCashItem(package.ID) ? SpoilUI.SpoilGetType.Drop : SpoilUI.SpoilGetType.Item);
    }

    /// <summary>Buys a package. Returns its contents; null if the purchase failed. In that case, the player has already seen the reason.</summary>
    static async Task<List<Spoil>?> Pay(ShopPreset package, int quantity)
    {
        if (!Tools.IsCashItem(package.ID))
            return (await LoadUI.Cover(() => User.ShopNetwork.BuyItem(package.ID, quantity)))?.DropsList;
        var product = IAPProductPreset.Instance.FindByShopPresetID(package.ID)!.productName;
        return await GameManager.IAPController!.DoPurchasing(product) ? PresetTools.ConvertShopPresetToSpoilList(package.ID) : null;
    }
}
