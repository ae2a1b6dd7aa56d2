using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto;

/// <summary>The calendar with the login bonus of each day. It opens after the player has received the reward of the current day.</summary>
public sealed class LoginBonusUI : UIView<UIControl>
{
    [Authored] public Text m_totalDayCount = null!;
    [Authored] public LoginBonusDays Content = null!;
    [Authored] public SceneObject nothing = null!;
    [Authored] public Button m_closeButton = null!, shade = null!;

    /// <summary>The current day in the calendar. Null after its reward was shown.</summary>
    LoginBonusItemUI? m_gettingSlot;
    List<Spoil> rewards = [];
    Action? closeUICallback;
    bool isShowingRewards;

    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_closeButton.Clicked = shade.Clicked = () => Hide(false);
        Hide(false);
    }

    /// <param name="i_loginBonusDict">Rewards of this month by day; null if there is no data.</param>
    /// <param name="i_daysCount">Number of the current day in the calendar, beginning with 1.</param>
    /// <param name="i_resetSpaTicket">Whether the player has also received tickets for the spa.</param>
    public async Task SetInfo(Dictionary<int, LoginBonusPreset>? i_loginBonusDict, string i_totalCountStr, int i_daysCount, bool i_resetSpaTicket, byte i_spaTicketQuantity)
    {
        m_totalDayCount.Value = i_totalCountStr;
        nothing.ActiveSelf = i_loginBonusDict is null;
        List<LoginBonusPreset> days = [.. i_loginBonusDict?.Values ?? Enumerable.Empty<LoginBonusPreset>()];
        var infos = await SpecialOfferTools.CollectInfo(days);
        Content.SetItems(infos);
        Content.SetBonusStates(i_daysCount - 1, i_daysCount, highlightsToday: false);
        if (i_daysCount < 1 || i_daysCount > infos.Count) return;
        m_gettingSlot = Content[i_daysCount];
        rewards = [infos[i_daysCount - 1].Reward];
        if (i_resetSpaTicket) rewards.Add(new Spoil(SpoilType.Item, ConstData.RECOVER_FATIGUE_ITEM_ID, i_spaTicketQuantity));
    }

    /// <param name="DoneAction">Runs once, after the calendar was closed and all rewards were shown.</param>
    public void SetCloseUICallback(Action? DoneAction) => closeUICallback += DoneAction;

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        m_gettingSlot?.DoAnimation(ShowRewards);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        m_gettingSlot?.EndAnimation();
        base.Hide(FadeOut, duration, completeAction);
        RunCloseCallback();
    }

    void RunCloseCallback()
    {
        if (isShowingRewards || activeInHierarchy) return;
        var callback = closeUICallback;
        closeUICallback = null;
        callback?.Invoke();
    }

    void ShowRewards()
    {
        (m_gettingSlot, isShowingRewards) = (null, true);
        foreach (var (index, reward) in rewards.Index()) Dialogs.OpenSpoilUI([reward], index < rewards.Count - 1 ? null : () =>
        {
            isShowingRewards = false;
            RunCloseCallback();
        }, SpoilUI.SpoilGetType.Drop);
    }
}
