using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto;

/// <summary>The calendar of the gifts for coming back every day. It opens when today's has been given.</summary>
public sealed class LoginBonusUI : UIView<UIControl>
{
    [Authored] public Text m_totalDayCount = null!;
    [Authored] public LoginBonusDays Content = null!;
    [Authored] public SceneObject nothing = null!;
    [Authored] public Button m_closeButton = null!, shade = null!;

    /// <summary>Today, until its gift has been shown.</summary>
    LoginBonusItemUI? m_gettingSlot;
    List<Spoil> gifts = [];
    Action? closeUICallback;
    bool isRevealing;

    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_closeButton.Clicked = shade.Clicked = () => Hide(false);
        Hide(false);
    }

    /// <param name="i_loginBonusDict">What the days of this month bring; null where nobody knows.</param>
    /// <param name="i_daysCount">Which of them today is.</param>
    /// <param name="i_resetSpaTicket">Whether tickets for the spa came with it.</param>
    public async Task SetInfo(Dictionary<int, LoginBonusPreset>? i_loginBonusDict, string i_totalCountStr, int i_daysCount, bool i_resetSpaTicket, byte i_spaTicketQuantity)
    {
        m_totalDayCount.Value = i_totalCountStr;
        nothing.ActiveSelf = i_loginBonusDict is null;
        List<LoginBonusPreset> days = [.. i_loginBonusDict?.Values ?? Enumerable.Empty<LoginBonusPreset>()];
        var infos = await SpecialOfferTools.CollectInfo(days);
        Content.SetItems(infos);
        Content.SetBonusStates(i_daysCount - 1, i_daysCount, marksToday: false);
        if (i_daysCount < 1 || i_daysCount > infos.Count) return;
        m_gettingSlot = Content[i_daysCount];
        gifts = [infos[i_daysCount - 1].Reward];
        if (i_resetSpaTicket) gifts.Add(new Spoil(SpoilType.Item, ConstData.RECOVER_FATIGUE_ITEM_ID, i_spaTicketQuantity));
    }

    /// <param name="DoneAction">Runs once, when it has been closed and the gifts were seen.</param>
    public void SetCloseUICallback(Action? DoneAction) => closeUICallback += DoneAction;

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        m_gettingSlot?.DoAnimation(Reveal);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        m_gettingSlot?.EndAnimation();
        base.Hide(FadeOut, duration, completeAction);
        GoOn();
    }

    void GoOn()
    {
        if (isRevealing || activeInHierarchy) return;
        var goOn = closeUICallback;
        closeUICallback = null;
        goOn?.Invoke();
    }

    void Reveal()
    {
        (m_gettingSlot, isRevealing) = (null, true);
        foreach (var (place, gift) in gifts.Index()) Dialogs.OpenSpoilUI([gift], place < gifts.Count - 1 ? null : () =>
        {
            isRevealing = false;
            GoOn();
        }, SpoilUI.SpoilGetType.Drop);
    }
}
