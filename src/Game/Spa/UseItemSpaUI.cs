/*
 * Shows a unit's fatigue and rest time before and after using the chosen number of tickets. InitUI
 * must run before Open, because it stores the normal text color and binds the closing buttons.
 * While a unit is set, _UpdateUI recalculates its recovery and the maximum quantity, then Count
 * refreshes the texts and the confirm button. Close clears the unit, which turns both methods into
 * no-ops.
 */
namespace Kelto;

/// <summary>Dialog for tickets that shorten the rest of a unit. The caller sends the request and closes the dialog.</summary>
public sealed class UseItemSpaUI : Component, ISystemPanel
{
    const int Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, PointsPerTicket = ConstData.RECOVER_FATIGUE_POINTS;

    static readonly Color missing = new(0.8f, 0.2f, 0.16f);

    [Authored] public Image portrait = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Text tickAmount = null!, tickAmount_next = null!, fatiqueAmount = null!, fatiqueAmount_next = null!, needTimeText = null!, needTimeText_next = null!;
    [Authored] public PublicButton useItemBtn = null!, cancelBtn = null!;
    [Authored] public Button removeBtn = null!, closeBtn = null!;
    [Authored] public QuantityControlUI quantityControlUI = null!;

    readonly LatestLoad picture = new();
    Color enough;
    Sabrel? unit;
    int tickets;

    void ISystemPanel.Initialize() => InitUI();

    public void InitUI()
    {
        // Must be read before Count can change this text to the missing color.
        enough = tickAmount.Color;
        cancelBtn.SetBtnListener(Close);
        closeBtn.Clicked = Close;
        GameManager.GetInstance()?.SceneLeaving += Close;
        Close();
    }

    /// <summary>Opens the dialog for a resting unit.</summary>
    /// <param name="i_useItemBtnAction">Runs when the player confirms. Receives the number of tickets.</param>
    /// <param name="bCanchange">True to show the button that replaces the unit.</param>
    public void Open(long SBID, Action<int>? i_useItemBtnAction, Action? RemoveSlotAction, bool bCanchange)
    {
        // An unknown unit or preset leaves the dialog exactly as it was.
        if (User.SabrelNetwork.SabrelDict.GetValueOrDefault(SBID) is not { } tiredUnit || SabrelPreset.Instance.Find(tiredUnit.PresetID) is not { } row)
            return;
        unit = tiredUnit;
        nameText.Value = row.name;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(row.battle_SImage, ReleaseMode.DontRelease), sprite => portrait.Sprite = sprite).Forget();
        // Read once per opening, so the displayed stock stays the same until the next Open.
        tickets = User.ItemNetwork.GetItemQuantity(Ticket);
        useItemBtn.SetBtnListener(() => i_useItemBtnAction?.Invoke(quantityControlUI.curQuantity));
        removeBtn.Object.ActiveSelf = bCanchange;
        removeBtn.Clicked = () =>
        {
            // Closes first, because the callback may open another screen, such as the unit list.
            Close();
            RemoveSlotAction?.Invoke();
        };
        Object.ActiveSelf = true;
        quantityControlUI.ResetUI();
        quantityControlUI.EnableMaxMin(true);
        _UpdateUI();
        quantityControlUI.SetupExtraUpdateAction(_ => Count());
    }

    public void Close()
    {
        unit = null;
        Object.ActiveSelf = false;
    }

    protected override void OnUpdate() => _UpdateUI();

    /// <summary>Updates the displayed values, because the unit continues to recover while the dialog is open.</summary>
    void _UpdateUI()
    {
        if (unit is null) return;
        Tools.UpdateFatigue([unit]);
        // Rounds up, so that a partly used ticket counts as a whole one. If a ticket gave 100
        // points, 250 points would need 3 tickets and 0 points none.
        var maxTickets = (Tools.GetSpaPoints(unit) + PointsPerTicket - 1) / PointsPerTicket;
        if (quantityControlUI.maxQuantity != maxTickets) quantityControlUI.SetupMaxQuantity(maxTickets);
        Count();
    }

    /// <summary>
    /// Also runs from the quantity control, hence its own check for a cleared unit.
    /// </summary>
    void Count()
    {
        if (unit is null) return;
        var (points, remaining) = (Tools.GetSpaPoints(unit), Tools.GetSpaRest(unit));
        var usedTickets = points > 0 ? quantityControlUI.curQuantity : 0;
        // GetRestoreSpeed is used as seconds per point. The result can be negative when the last
        // ticket covers more than the remaining points, so it is limited to zero for display.
        var newRemaining = remaining - TimeSpan.FromSeconds((double)usedTickets * PointsPerTicket * Tools.GetRestoreSpeed(unit));
        (tickAmount.Value, tickAmount_next.Value) = ($"{tickets}", $"{Math.Max(0, tickets - usedTickets)}");
        (fatiqueAmount.Value, fatiqueAmount_next.Value) = ($"{points}", $"{Math.Max(0, points - usedTickets * PointsPerTicket)}");
        needTimeText.Value = Tools.GetTimeText(remaining);
        needTimeText_next.Value = Tools.GetTimeText(newRemaining > TimeSpan.Zero ? newRemaining : TimeSpan.Zero);
        tickAmount.Color = usedTickets > tickets ? missing : enough;
        var state = usedTickets > 0 && usedTickets <= tickets ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable;
        if (useItemBtn.m_state != state) useItemBtn.SetBtnState(state);
    }
}
