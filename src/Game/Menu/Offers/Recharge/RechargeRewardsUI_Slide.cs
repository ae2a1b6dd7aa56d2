using static Kelto.PublicButton;

namespace Kelto.MainScene;

/// <summary>
/// The rewards for one amount of purchases, with the player's progress. The button claims the rewards, or opens the shop if the amount is not reached yet.
/// </summary>
public sealed class RechargeRewardsUI_Slide : Component
{
    [Authored] public Image m_specialImage = null!, m_amountFill = null!;
    [Authored] public Text m_title = null!, m_subtitle = null!, m_description = null!, m_amount = null!;
    [Authored] public SpoilSlot[] m_iconUIList = [];
    [Authored] public PublicButton m_button = null!;
    [Authored] public SceneObject m_taken = null!;

    /// <param name="claim">Called when the player taps the button to claim the rewards.</param>
    public void SetInfo(RechargeRewardSlideInfo i_info, Action claim)
    {
        var (step, amount, state) = (i_info.step, i_info.PlayerAmount, i_info.state);
        m_specialImage.Sprite = i_info.specialImage;
        (m_title.Value, m_subtitle.Value, m_description.Value) = ($"Lv. {step.step}", step.subtitle, step.description);
        m_amount.Value = $"{Math.Min(amount, step.value)}/{step.value}";
        m_amountFill.FillAmount = (float)(amount - i_info.lastAmount) / (step.value - i_info.lastAmount);
        m_taken.ActiveSelf = state == BonusState.Taken;
        foreach (var (index, slot) in m_iconUIList.Index())
        {
            slot.Object.ActiveSelf = index < i_info.rewards.Count;
            if (index < i_info.rewards.Count) slot.Show(i_info.rewards[index].Icon, i_info.rewards[index].Quantity, taken: false);
        }
        m_button.SetBtnText(state == BonusState.NotAvailable ? "前往商城" : "領取獎勵");
        m_button.SetBtnListener(state == BonusState.NotAvailable ? static () => SpecialOfferUIControl.GetInstance()!.OpenShop() : claim);
        m_button.SetBtnState(state switch { BonusState.Taken => ButtonState.Disable, BonusState.Available => ButtonState.Highlight, _ => ButtonState.Default });
    }
}
