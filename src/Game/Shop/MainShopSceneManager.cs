namespace Kelto.ShopScene;

/// <summary>Manages the shop scene.</summary>
public sealed class MainShopSceneManager : GameSceneManager<MainShopSceneManager>
{
    [Authored] public MainShopUIControl m_uiControl = null!;

    /// <summary>Loads the current shop items from the server and opens one of the shops.</summary>
    public Task OpenShop(int i_shopId) => m_uiControl.OpenShop(i_shopId);

    protected override void DoAwake()
    {
        m_uiControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        m_uiControl.HideUI(null);
        AudioController.Instance?.SetBeginningBGM(bgm, AudioOrder.Base);
    }
}
