namespace Kelto.MainScene;

/// <summary>
/// Page of the purchase campaign. The server adds up the player's purchases, and the player claims a reward here for each amount that is reached.
/// </summary>
public sealed class RechargeRewardsUIControl : UIControl<RechargeRewardsUI>
{
    /// <summary>ID of the campaign on this page, in which the player receives rewards for purchases.</summary>
    public const int CampaignID = 1;

    [Authored] public RechargeRewardsUI m_rechargeRewardUIView = null!;

    protected override RechargeRewardsUI View => m_rechargeRewardUIView;

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        List<PurchaseRewardStepPreset> steps = [.. PurchaseRewardStepPreset.Instance.GetStepList(CampaignID)?.Values ?? Enumerable.Empty<PurchaseRewardStepPreset>()];
        m_rechargeRewardUIView.SetSteps(await Task.WhenAll(steps.Select((step, index) => RechargeRewardSlideInfo.Load(step, index == 0 ? 0 : steps[index - 1].value))));
    }

    public override void ShowUI(EventArgs? e)
    {
        m_rechargeRewardUIView.Open();
        base.ShowUI(e);
    }

    public async Task ClaimReward(RechargeRewardSlideInfo step)
    {
        if (await LoadUI.Cover(() => User.PurchaseRewardNetwork.GetPurchaseReward(step.step.ID)) is not { } reply || IsDestroyed)
            return;
        Dialogs.OpenSpoilUI(reply.Spoils, () =>
        {
            if (!IsDestroyed) m_rechargeRewardUIView.ShowNextReward();
        }, SpoilUI.SpoilGetType.Item);
    }
}
