using Kelto.Networking;
using Kelto.SpaScene;

namespace Kelto.MainScene;

/// <summary>
/// Lets members of the team rest before a battle, one by one or several at once. If some of them are unfit to fight, the player is offered to spend
/// tickets on these alone. Otherwise the whole team can rest.
/// </summary>
public sealed class QuickSpaUI : Component
{
    const int Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, PointsOfTicket = ConstData.RECOVER_FATIGUE_POINTS;

    [Authored] public Button closeButton = null!;
    [Authored] public SpaPlaceCard[] SpaSlot = null!;
    [Authored] public Text TextNeedTicket = null!, TextSpaTicketAmount = null!;
    [Authored] public PublicButton m_BtnQuickSpaAllRecover = null!;

    /// <summary>Opens the spa, where units outside the team can rest, too.</summary>
    [Authored] public PublicButton spaButton = null!;

    StageUIControl stage = null!;
    float elapsed;

    bool IsForUnfit => stage.Unfit.Any();

    int Needed => (IsForUnfit ? stage.Unfit : stage.Members).Sum(TicketsFor);

    string NameOfAll => IsForUnfit ? "優先養劍" : "全員養劍";

    static int Owned => User.ItemNetwork.GetItemQuantity(Ticket);

    static int TicketsFor(Sabrel unit) => (Tools.GetSpaPoints(unit) + PointsOfTicket - 1) / PointsOfTicket;

    public void Initialize(StageUIControl control)
    {
        stage = control;
        closeButton.Clicked = () => Object.ActiveSelf = false;
        m_BtnQuickSpaAllRecover.SetBtnListener(AskAll);
        spaButton.SetBtnListener(() => Leave(static () => ButtonFunctionTools.OpenSpaScene()));
        foreach (var (slot, place) in SpaSlot.Index()) place.card.SetOnClickEvent(() => Choose(slot), null);
    }

    public void OpenQuickSpaPanel()
    {
        Tools.UpdateFatigue([.. stage.Members]);
        foreach (var (slot, place) in SpaSlot.Index())
        {
            place.Show(User.SabrelNetwork.SabrelDict.GetValueOrDefault(stage.m_team[slot]), isLocked: false);
            place.card.SetAddIcon(false);
        }
        Object.ActiveSelf = true;
        SetSpaTicketInfo();
    }

    protected override void OnUpdate()
    {
        if ((elapsed += Clock.Delta) < 1) return;
        elapsed %= 1;
        Tools.UpdateFatigue([.. stage.Members]);
        foreach (var place in SpaSlot) place.ShowRest();
        SetSpaTicketInfo();
    }

    void SetSpaTicketInfo()
    {
        TextNeedTicket.Value = $"{Needed}";
        TextSpaTicketAmount.Value = $"{Owned}";
        m_BtnQuickSpaAllRecover.SetBtnText(NameOfAll);
        var state = Needed > 0 ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable;
        if (m_BtnQuickSpaAllRecover.m_state != state) m_BtnQuickSpaAllRecover.SetBtnState(state);
    }

    void Choose(int slot)
    {
        var id = stage.m_team[slot];
        var box = Dialogs.useItemSpaUI;
        box.Open(id, amount => Use(amount).Forget(), null, false);

        async Task Use(int amount)
        {
            if (!await LoadUI.Cover(() => User.SpaNetwork.SpaUseItem(User.SpaNetwork.GetSpaSBIDIndex(id), id, Ticket, amount))) return;
            box.Close();
            OnRecveryComplete();
        }
    }

    void AskAll()
    {
        var (needed, owned) = (Needed, Owned);
        var names = IsForUnfit ? StageUIControl.NamesOf(stage.Unfit) + "\n\n" : "";
        if (owned < needed) Dialogs.OpenDialog2Button("養劍券不足", $"{names}還差 {needed - owned} 張養劍券，才能歇夠。\n要去買嗎？",
            () => Leave(static () => ButtonFunctionTools.OpenShopUI(ShopPreset.SpaTickets, null)));
        else Dialogs.OpenDialog2Button(NameOfAll, $"{names}要用掉 {needed} 張養劍券。\n\n{owned} → {owned - needed}",
            // Save the team first: the server restores the members that it has stored for this team.
            () => ButtonFunctionTools.TrySaveTeam(() => Recover().Forget()));
    }

    /// <summary>Opens another screen. When the player leaves it, this stage opens again.</summary>
    void Leave(Action go)
    {
        var left = stage.m_stagePreset;
        GameManager.GetInstance()!.LeaveOpen(() => ButtonFunctionTools.OpenStage(left));
        go();
    }

    async Task Recover()
    {
        if (await LoadUI.Cover(() => IsForUnfit ? RestUnfit() : User.SpaNetwork.SpaUseTeamItem(stage.m_currentTeamIndex))) OnRecveryComplete();
    }

    async Task<bool> RestUnfit()
    {
        foreach (var unit in stage.Unfit.ToList())
            if (!await User.SpaNetwork.SpaUseItem(User.SpaNetwork.GetSpaSBIDIndex(unit.ID), unit.ID, Ticket, TicketsFor(unit))) return false;
        return true;
    }

    void OnRecveryComplete()
    {
        if (IsDestroyed) return;
        if (Object.ActiveSelf) OpenQuickSpaPanel();
        stage.OnRecveryComplete();
    }
}
