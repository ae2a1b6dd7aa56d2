/*
 * Refreshes fatigue, shows the team's cards and ticket costs, and sends rest requests to the
 * server. Initialize must run first, because it stores the stage control from which the code reads
 * its team and the units in need of rest. OpenQuickSpaPanel then fills the cards, and OnUpdate
 * keeps them current. A tap on a card or on the button for several leads through a dialog to a
 * request, and success ends in OnRecveryComplete, which redraws the panel and informs the stage.
 */
using Kelto.Networking;
using Kelto.SpaScene;

namespace Kelto.MainScene;

/// <summary>
/// Lets members of the team rest before a battle, in exchange for tickets. The player can select a single member or use the button for several. This button
/// applies only to members who are unfit to fight, or to the whole team if all are fit.
/// </summary>
public sealed class QuickSpaUI : Component
{
    const int Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, PointsPerTicket = ConstData.RECOVER_FATIGUE_POINTS;

    [Authored] public Button closeButton = null!;
    [Authored] public SpaSlotCard[] SpaSlot = null!;
    [Authored] public Text TextNeedTicket = null!, TextSpaTicketAmount = null!;
    [Authored] public PublicButton m_BtnQuickSpaAllRecover = null!;

    /// <summary>Opens the spa, where units outside the team can rest, too.</summary>
    [Authored] public PublicButton spaButton = null!;

    StageUIControl stage = null!;
    float elapsed;

    bool AnyNeedsRest => stage.UnitsNeedingRest.Any();

    /// <summary>
    /// Rounds up per unit before adding, so units never share a ticket: two units that each need a
    /// fraction of a ticket cost 2, not 1.
    /// </summary>
    int NeededTickets => (AnyNeedsRest ? stage.UnitsNeedingRest : stage.Members).Sum(GetTicketCount);

    string RestAllLabel => AnyNeedsRest ? "優先養劍" : "全員養劍";

    static int OwnedTickets => User.ItemNetwork.GetItemQuantity(Ticket);

    /// <summary>
    /// Integer division that rounds up. If a ticket gave 50 points, 101 points would need (101 +
    /// 49) / 50 = 3 tickets, and 0 points would need none.
    /// </summary>
    static int GetTicketCount(Sabrel unit) => (Tools.GetSpaPoints(unit) + PointsPerTicket - 1) / PointsPerTicket;

    public void Initialize(StageUIControl control)
    {
        stage = control;
        closeButton.Clicked = () => Object.ActiveSelf = false;
        m_BtnQuickSpaAllRecover.SetBtnListener(ConfirmRestAll);
        spaButton.SetBtnListener(() => OpenOtherScreen(static () => ButtonFunctionTools.OpenSpaScene()));
        // The index of a card is also the index into stage.m_team, so both must keep the same
        // order.
        foreach (var (slot, spaCard) in SpaSlot.Index()) spaCard.card.SetOnClickEvent(() => OnSlotTapped(slot), null);
    }

    public void OpenQuickSpaPanel()
    {
        // Fatigue must be current before the cards and the ticket count are derived from it.
        Tools.UpdateFatigue([.. stage.Members]);
        foreach (var (slot, spaCard) in SpaSlot.Index())
        {
            spaCard.Show(User.SabrelNetwork.SabrelDict.GetValueOrDefault(stage.m_team[slot]), isLocked: false);
            spaCard.card.SetAddIcon(false);
        }
        Object.ActiveSelf = true;
        SetSpaTicketInfo();
    }

    protected override void OnUpdate()
    {
        if ((elapsed += Clock.Delta) < 1) return;
        // Keeps the remainder, so that the refreshes don't drift: 1.3 seconds leave 0.3. A long
        // frame of 2.5 seconds causes one refresh, not two.
        elapsed %= 1;
        Tools.UpdateFatigue([.. stage.Members]);
        foreach (var spaCard in SpaSlot) spaCard.ShowRest();
        SetSpaTicketInfo();
    }

    void SetSpaTicketInfo()
    {
        TextNeedTicket.Value = $"{NeededTickets}";
        TextSpaTicketAmount.Value = $"{OwnedTickets}";
        m_BtnQuickSpaAllRecover.SetBtnText(RestAllLabel);
        var state = NeededTickets > 0 ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable;
        if (m_BtnQuickSpaAllRecover.m_state != state) m_BtnQuickSpaAllRecover.SetBtnState(state);
    }

    void OnSlotTapped(int slot)
    {
        var id = stage.m_team[slot];
        var box = Dialogs.useItemSpaUI;
        box.Open(id, amount => Use(amount).Forget(), null, false);

        async Task Use(int amount)
        {
            // If the request fails, the box stays open and nothing is redrawn.
            if (!await LoadUI.Cover(() => User.SpaNetwork.SpaUseItem(User.SpaNetwork.GetSpaSBIDIndex(id), id, Ticket, amount))) return;
            box.Close();
            OnRecveryComplete();
        }
    }

    void ConfirmRestAll()
    {
        // These numbers serve only the dialog; RestUnits computes the tickets again when it sends.
        // With 5 needed and 3 owned, the dialog reports 2 missing and offers the shop. Owning
        // exactly 5 is enough.
        var (needed, owned) = (NeededTickets, OwnedTickets);
        var names = AnyNeedsRest ? StageUIControl.FormatNames(stage.UnitsNeedingRest) + "\n\n" : "";
        if (owned < needed) Dialogs.OpenDialog2Button("養劍券不足", $"{names}還差 {needed - owned} 張養劍券，才能完全恢復。\n要去買嗎？",
            () => OpenOtherScreen(static () => ButtonFunctionTools.OpenShopUI(ShopPreset.SpaTickets, null)));
        else Dialogs.OpenDialog2Button(RestAllLabel, $"{names}要用掉 {needed} 張養劍券。\n\n{owned} → {owned - needed}",
            // Save the team first, because the server only lets the members of the saved team rest.
            () => ButtonFunctionTools.TrySaveTeam(() => Recover().Forget()));
    }

    /// <summary>Opens another screen. When the player leaves it, this stage opens again.</summary>
    void OpenOtherScreen(Action go)
    {
        // Read before leaving, so that the callback returns to the stage that was open at this
        // moment.
        var left = stage.m_stagePreset;
        GameManager.GetInstance()!.ReopenOnReturn(() => ButtonFunctionTools.OpenStage(left));
        go();
    }

    async Task Recover()
    {
        if (await LoadUI.Cover(() => AnyNeedsRest ? RestUnits() : User.SpaNetwork.SpaUseTeamItem(stage.m_currentTeamIndex))) OnRecveryComplete();
    }

    async Task<bool> RestUnits()
    {
        // ToList fixes the units before the first request, so recovering units can't change the
        // loop. Requests run one after another, and the first failure ends it.
        foreach (var unit in stage.UnitsNeedingRest.ToList())
            if (!await User.SpaNetwork.SpaUseItem(User.SpaNetwork.GetSpaSBIDIndex(unit.ID), unit.ID, Ticket, GetTicketCount(unit))) return false;
        return true;
    }

    void OnRecveryComplete()
    {
        // The component can be destroyed while a request is awaited. A closed panel is not
        // refilled, because OpenQuickSpaPanel would show it again.
        if (IsDestroyed) return;
        if (Object.ActiveSelf) OpenQuickSpaPanel();
        stage.OnRecveryComplete();
    }
}
