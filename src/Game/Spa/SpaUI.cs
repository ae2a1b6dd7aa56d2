namespace Kelto.SpaScene;

/// <summary>Main screen of the spa. It shows the cards of 20 slots on two pages, with the resting units behind them.</summary>
public sealed class SpaUI : UIView<SpaUIControl>
{
    const float SlideSeconds = 0.5f;

    /// <summary>Width of all cards of a page together, in UI units.</summary>
    const float RowWidth = 1810;

    /// <summary>Maximum scale of the cards.</summary>
    const float MaxCardScale = 0.78f;

    [Authored] public Button leftBtn = null!, rightBtn = null!, m_returnButton = null!;

    /// <summary>Container of both pages. It moves sideways when the player changes the page.</summary>
    [Authored] public RectTransform pages = null!;
    [Authored] public RectTransform secondPage = null!;
    [Authored] public SpaSlotCard[] SpaSlot = null!;
    [Authored] public SpaBench bench = null!;

    /// <summary>Hint that is visible while no unit is resting.</summary>
    [Authored] public Text invitation = null!;

    public override void Initialize(SceneObject? setRootUI, SpaUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_returnButton.Clicked = static () => SpaManager.GetInstance()!.ReturnToMainScene();
        rightBtn.Clicked = () => ShowPage(isSecond: true);
        leftBtn.Clicked = () => ShowPage(isSecond: false);
        foreach (var (index, card) in SpaSlot.Index())
        {
            card.SetDecoration(index);
            card.card.SetOnClickEvent(() => uiControl.SelectSlot(index + 1), () => uiControl.OnLongPress(index + 1));
        }
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        UpdateSpaSlot();
    }

    /// <summary>Updates the cards of all slots and the units on the bench.</summary>
    public void UpdateSpaSlot()
    {
        var (slots, units) = (User.SpaNetwork.SpaRoomList, User.SabrelNetwork.SabrelDict);
        Tools.UpdateFatigue();
        foreach (var (index, card) in SpaSlot.Index())
        {
            var id = slots.GetValueOrDefault(index + 1, -1);
            card.Show(units.GetValueOrDefault(id), isLocked: id < 0);
            card.card.SetUseState(units.GetValueOrDefault(id));
        }
        foreach (var page in SpaSlot.Chunk(SpaSlot.Length / 2)) SpaSlotCard.Fit(page, RowWidth, MaxCardScale);
        invitation.Object.ActiveSelf = !slots.Values.Any(static unit => unit > 0);
        bench.Seat([.. slots.OrderBy(static slot => slot.Key).Select(slot => units.GetValueOrDefault(slot.Value)).OfType<Sabrel>()],
            host: units.GetValueOrDefault(User.Player.SecretaryID));
    }

    /// <summary>Updates the displayed fatigue of the resting units and the remaining times of their rest.</summary>
    public void UpdateRest()
    {
        Tools.UpdateFatigue(User.SpaNetwork.GetSpaSBIDList());
        foreach (var card in SpaSlot) card.ShowRest();
    }

    /// <summary>Changes to the page that contains this slot.</summary>
    public void ShowSlot(int slot)
    {
        var isSecond = slot > SpaSlot.Length / 2;
        if (isSecond != leftBtn.Object.ActiveSelf) ShowPage(isSecond);
    }

    void ShowPage(bool isSecond)
    {
        EnableInteractable(false);
        secondPage.Object.ActiveSelf = true;
        secondPage.AnchoredPosition = new Vector2(pages.Width, 0);
        pages.SlideTo(new Vector2(isSecond ? -pages.Width : 0, 0), SlideSeconds).Then(() => EnableInteractable(true));
        leftBtn.Object.ActiveSelf = isSecond;
        rightBtn.Object.ActiveSelf = !isSecond;
    }
}
