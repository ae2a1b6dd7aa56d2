namespace Kelto.ShopScene;

/// <summary>The stall in which everything is sold that has a price.</summary>
public sealed class MainShopSceneManager : GameSceneManager<MainShopSceneManager>
{
    [Authored] public MainShopUIControl m_uiControl = null!;

    /// <summary>Opens a page of the shop with what is sold now.</summary>
    public Task OpenShop(int i_shopId) => m_uiControl.OpenShop(i_shopId);

    protected override void DoAwake()
    {
        m_uiControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        m_uiControl.HideUI(null);
        AudioController.Instance?.SetBeginningBGM(bgm, AudioOrder.Base);
    }
}
