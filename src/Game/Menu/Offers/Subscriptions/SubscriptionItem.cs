namespace Kelto.MainScene;

/// <summary>A monthly card with its rewards. A row of lamps shows the remaining days.</summary>
public sealed class SubscriptionItem : Component
{
    const float LampCount = 30;

    [Authored] public Image m_mainImage = null!, ground = null!, lamps = null!;
    [Authored] public Text m_titleText = null!, m_rewardText = null!, m_daysLeftText = null!;
    [Authored] public SceneObject m_subscribedTag = null!;
    [Authored] public PublicButton m_subscribeButton = null!;

    /// <summary>Backgrounds of the cards, in display order. They repeat if there are more cards.</summary>
    [Authored] public Sprite[] grounds = [];

    public void SetInfo(SubscriptionPreset row, Sprite? i_mainImage, int index, Action buy)
    {
        m_titleText.Value = row.name;
        m_rewardText.Value = row.rewardText;
        m_mainImage.Sprite = i_mainImage;
        ground.Sprite = grounds[index % grounds.Length];
        m_subscribeButton.SetBtnText($"TWD${ShopPreset.Instance.Find(row.ID)?.PriceDataList.FirstOrDefault()?.price ?? 0}購買");
        m_subscribeButton.SetBtnListener(buy);
    }

    public void SetDaysLeft(int days)
    {
        var isSubscribed = days > 0;
        m_subscribedTag.ActiveSelf = m_daysLeftText.Object.ActiveSelf = isSubscribed;
        m_daysLeftText.Value = $"剩餘{days}天";
        lamps.FillAmount = Math.Clamp(days / LampCount, 0, 1);
        m_subscribeButton.SetBtnState(isSubscribed ? PublicButton.ButtonState.Disable : PublicButton.ButtonState.Default);
    }
}
