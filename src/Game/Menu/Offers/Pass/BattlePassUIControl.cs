namespace Kelto.MainScene;

/// <summary>Page with the battle pass of the current season. The player claims its rewards here and can buy the paid pass.</summary>
public sealed class BattlePassUIControl : UIControl<BattlePassUI>
{
    [Authored] public BattlePassUI m_BattlePassUIView = null!;

    /// <summary>The displayed battle pass. Both IDs are needed, because the battle pass of the next season may have the same <c>PassID</c>.</summary>
    (int PassID, long ID) season;

    /// <summary>ID of the battle pass that a developer previews; 0 shows the player's own one.</summary>
    int m_GM_PassId;

    /// <summary>True if a season of the battle pass is running now, or if a developer previews a battle pass.</summary>
    public bool m_isOpen => m_GM_PassId > 0 || PassTypePreset.Instance.Find(m_Pass?.PassID ?? 0)?.IsOpen() == true;

    protected override BattlePassUI View => m_BattlePassUIView;

    /// <summary>The displayed battle pass; null if the player has none. A preview has no progress.</summary>
    Pass? m_Pass => m_GM_PassId > 0 ? new Pass { PassID = m_GM_PassId, UnlockExtra = true } : User.PassNetwork.Pass;

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        await Load();
    }

    public override void ShowUI(EventArgs? e)
    {
        Open().Forget();
        base.ShowUI(e);
    }

    public void GM_SetPassID(int i_modifiedPassId)
    {
        m_GM_PassId = i_modifiedPassId;
        Open().Forget();
    }

    public async Task OnPurchase()
    {
        var product = IAPProductPreset.Instance.FindByShopPresetID(ConstData.PASS_ARTICLE_ID)!.productName;
        if (!await GameManager.IAPController!.DoPurchasing(product)) return;
        m_BattlePassUIView.Refresh(m_Pass!, animatesUnlocks: true);
        AudioController.Instance?.PlaySE("wind").Forget();
    }

    /// <summary>Claims all available rewards, both free and paid.</summary>
    public async Task OnTakeAll()
    {
        if (await LoadUI.Cover(() => User.PassNetwork.GetPassReward()) is not { } reply || IsDestroyed) return;
        m_BattlePassUIView.Refresh(m_Pass!, animatesUnlocks: true);
        Dialogs.OpenSpoilUI(reply.DropsList, null, SpoilUI.SpoilGetType.Item);
    }

    async Task Open()
    {
        await Load();
        if (m_Pass is { } pass) m_BattlePassUIView.Refresh(pass, animatesUnlocks: false);
    }

    async Task Load()
    {
        if (m_Pass is not { } pass || (pass.PassID, pass.ID) == season) return;
        var row = PassTypePreset.Instance.Find(pass.PassID)!;
        var banner = AddressableTools.LoadAssetSpriteAsync(row.banner);
        var levels = await Task.WhenAll(PassPreset.Instance.Datas.Where(level => level.passId == pass.PassID).Select(BattlePassItemInfo.Load));
        m_BattlePassUIView.SetSeason(row, await banner, levels, ShopPreset.Instance.Find(ConstData.PASS_ARTICLE_ID)?.PriceDataList.FirstOrDefault()?.price ?? 0);
        season = (pass.PassID, pass.ID);
    }
}
