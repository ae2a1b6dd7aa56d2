/*
 * Draws the sign-in calendar from values that its control passes in. On opening, the control calls
 * SetMonth for the titles, end time and day rewards, then SetDays for the claimed count, and
 * SetDays again once the sign-in check has answered. After missed days are bought, it calls
 * SetDays and then MarkAsClaimed.
 */
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Sign-in calendar of the current month, with the time until the month ends.</summary>
public sealed class LoginBonusPurchaseUI : UIView<LoginBonusPurchaseUIControl>
{
    const float SecondsBetweenStamps = 0.12f;

    [Authored] public LoginBonusPurchaseConfirmUI m_purchaseConfirmUI = null!;
    [Authored] public LoginBonusDays days = null!;
    [Authored] public Text m_title = null!, m_subtitle = null!, m_daysCount = null!, m_timeLeft = null!, speechText = null!;
    [Authored] public PublicButton m_purchaseButton = null!;

    DateTime end;

    public override void Initialize(SceneObject? setRootUI, LoginBonusPurchaseUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_purchaseButton.SetBtnListener(() => uiControl.OpenPurchaseUI());
        Hide(false);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        // Closes the window for missed days together with the page, so that it is not still open
        // when the page returns.
        m_purchaseConfirmUI.Close();
        base.Hide(FadeOut, duration, completeAction);
    }

    public void SetMonth(DateTime month, List<LoginBonusPurchaseInfo> rewards)
    {
        // Relies on the twelve month texts following each other in SystemText; March is
        // LoginBonus_Jan + 2.
        m_title.Value = Tools.GetSystemText(SystemText.LoginBonus_Jan + month.Month - 1);
        m_subtitle.Value = LoginBonusDescriptionPreset.Instance.GetDescriptionPreset(month.Year, month.Month)?.subtitle ?? "";
        // Adding the month to day 1 also works for December, which gives 1 January of the next
        // year.
        end = GameDay.StartOf(new DateTime(month.Year, month.Month, 1).AddMonths(1));
        days.SetItems(rewards);
    }

    public void SetDays(int claimedDays, int today)
    {
        days.SetBonusStates(claimedDays, today, highlightsToday: true);
        m_daysCount.Value = $"本月已累計簽到{claimedDays}天";
        // Only the totals are compared: 12 claimed days on the 15th means 3 missed.
        speechText.Value = claimedDays < today ? $"漏掉的{today - claimedDays}天，\n簽收一下！" : "每天都來，\n一天也沒漏！";
        m_purchaseButton.SetBtnState(claimedDays < today ? PublicButton.ButtonState.Default : PublicButton.ButtonState.Disable);
    }

    /// <summary>Marks days of the calendar as claimed, one after the other, then shows their rewards.</summary>
    /// <param name="first">First day to mark, counted from 1.</param>
    /// <param name="count">Number of days to mark.</param>
    public void MarkAsClaimed(int first, int count, List<Spoil> rewards)
    {
        // Only the last stamp opens the reward window. Days 13 to 15 start at 0, 0.12 and 0.24
        // seconds; a count of 0 shows nothing.
        for (var index = 0; index < count; index++)
            days[first + index].DoAnimation(index < count - 1 ? null : () => Dialogs.OpenSpoilUI(rewards, null, SpoilUI.SpoilGetType.Item), index * SecondsBetweenStamps);
    }

    /// <summary>
    /// Uses the control's clock, so the countdown follows time added by developers.
    /// </summary>
    protected override void OnUpdate() => m_timeLeft.Value = $"本月活動倒數計時 {SpecialOfferTools.CountDown(end, uiControl.Now)}";
}
