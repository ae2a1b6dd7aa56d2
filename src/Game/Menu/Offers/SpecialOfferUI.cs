namespace Kelto.MainScene;

/// <summary>The tabs of the special offers, with badges for available rewards.</summary>
public sealed class SpecialOfferUI : UIView<SpecialOfferUIControl>
{
    /// <summary>One toggle for each page, in the order of <see cref="Tab"/>.</summary>
    [Authored] public Toggle[] tabs = [];

    [Authored] public SceneObject m_redDot_packages = null!, m_redDot_rechargeRewards = null!, m_redDot_battlePass = null!;
    [Authored] public Button m_returnButton = null!;

    public enum Tab
    {
        Null, Subscription, Packages, RechargeRewards, LoginRewards, BattlePass,
    }

    public override void Initialize(SceneObject? setRootUI, SpecialOfferUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_returnButton.Clicked = static () => ButtonFunctionTools.BackToMain();
        foreach (var (index, tab) in tabs.Index()) tab.Changed = isOn => SelectTab((Tab)(index + 1), isOn);
        Hide(false);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        AudioController.Instance?.StopAllVoice();
        base.Hide(FadeOut, duration, completeAction);
    }

    public void MarkTab(Tab i_tab)
    {
        foreach (var (index, tab) in tabs.Index()) tab.SetQuietly(index + 1 == (int)i_tab);
    }

    public void RefreshRedDots()
    {
        m_redDot_packages.ActiveSelf = SpecialOfferTools.Packages_Any();
        m_redDot_rechargeRewards.ActiveSelf = SpecialOfferTools.RechargeRewards_Any(RechargeRewardsUIControl.CampaignID);
        m_redDot_battlePass.ActiveSelf = SpecialOfferTools.BattlePass_Any();
    }

    /// <summary>Opens a page. If it is unavailable, the tab of the previous page is selected again.</summary>
    void SelectTab(Tab tab, bool isOn)
    {
        if (!isOn) return;
        uiControl.SetTab(tab);
        MarkTab(uiControl.m_lastTab);
    }
}
