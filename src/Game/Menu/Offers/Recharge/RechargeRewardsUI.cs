namespace Kelto.MainScene;

/// <summary>Shows the rewards that the player receives for certain amounts of purchases, one amount at a time.</summary>
public sealed class RechargeRewardsUI : UIView<RechargeRewardsUIControl>
{
    [Authored] public SlideShow m_slideShow = null!;
    [Authored] public RechargeRewardsUI_Slide[] m_rewardSlideUIArray = [];

    /// <summary>Time until the purchase amount is reset to zero.</summary>
    [Authored] public Text timeLeft = null!;

    RechargeRewardSlideInfo[] m_rewardSlideInfoList = [];
    DateTime end;

    /// <summary>Index of the displayed step in the list of rewards, from 0.</summary>
    public int m_currentInfoIndex { get; private set; }

    public override void Initialize(SceneObject? setRootUI, RechargeRewardsUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_slideShow.SetMoveLeftAction(() => SetSlideInfo(m_currentInfoIndex - 1));
        m_slideShow.SetMoveRightAction(() => SetSlideInfo(m_currentInfoIndex + 1));
        Hide(false);
    }

    public void SetSteps(RechargeRewardSlideInfo[] steps)
    {
        m_rewardSlideInfoList = steps;
        m_slideShow.Object.ActiveSelf = steps.Length > 0;
    }

    /// <summary>Opens the page at the first reward that the player has not claimed.</summary>
    public void Open()
    {
        var campaign = PurchaseRewardTypePreset.Instance.Find(RechargeRewardsUIControl.CampaignID);
        end = campaign is null or { endDate: "" } ? DateTime.MaxValue : campaign.GetEndTime();
        SetSlideInfo(GetLowestNotTakenSlideIndex());
    }

    /// <summary>
    /// Updates the displayed reward after it was claimed, then shows the next unclaimed one. If all rewards are claimed, the same one stays visible.
    /// </summary>
    public void ShowNextReward()
    {
        var next = GetLowestNotTakenSlideIndex();
        SetSlideInfo(m_currentInfoIndex);
        if (next == m_currentInfoIndex + 1) m_slideShow.MoveRight();
        else if (m_rewardSlideInfoList[next].state != BonusState.Taken) SetSlideInfo(next);
    }

    /// <summary>Returns the index of the first step with an unclaimed reward; 0 if all rewards are claimed.</summary>
    int GetLowestNotTakenSlideIndex() => Math.Max(Array.FindIndex(m_rewardSlideInfoList, static step => step.state != BonusState.Taken), 0);

    protected override void OnUpdate()
        => timeLeft.Value = end == DateTime.MaxValue ? "" : $"本月累積將在 {SpecialOfferTools.CountDown(end, GameTimeController.Now)}後歸零";

    void SetSlideInfo(int i_targetInfoIndex)
    {
        var steps = m_rewardSlideInfoList;
        if (steps.Length == 0) return;
        m_currentInfoIndex = i_targetInfoIndex;
        m_slideShow.AllowMovingLeft(i_targetInfoIndex > 0);
        m_slideShow.AllowMovingRight(i_targetInfoIndex < steps.Length - 1);
        m_slideShow.SetLeftArrowHighlight(steps.Take(i_targetInfoIndex).Any(IsWaiting));
        m_slideShow.SetRightArrowHighlight(steps.Skip(i_targetInfoIndex + 1).Any(IsWaiting));
        Fill(m_slideShow.GetPrevSlideIndex(), i_targetInfoIndex - 1);
        Fill(m_slideShow.GetCurrentSlideIndex(), i_targetInfoIndex);
        Fill(m_slideShow.GetNextSlideIndex(), i_targetInfoIndex + 1);

        static bool IsWaiting(RechargeRewardSlideInfo step) => step.state == BonusState.Available;

        void Fill(int slide, int index)
        {
            if (steps.ElementAtOrDefault(index) is { } info) m_rewardSlideUIArray[slide].SetInfo(info, () => uiControl.ClaimReward(info).Forget());
        }
    }
}
