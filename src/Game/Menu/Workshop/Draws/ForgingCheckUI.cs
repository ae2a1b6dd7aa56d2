using Kelto.Networking;
using static Kelto.MainScene.ForgingUIControl;

namespace Kelto.MainScene;

/// <summary>Asks the player to confirm the payment for a workshop draw. Shows the player's crystals and tickets before and after the payment.</summary>
public sealed class ForgingCheckUI : UIView<ForgingUIControl>
{
    const string FreeFirst = "優先消耗無償隕鐵";
    const int CrystalShop = 1, SecondShop = 2;

    static readonly Color missingColor = Color.Parse("#ff8a70");

    static readonly Dictionary<eClickGachaType, ButtonData> m_buttonDict = new()
    {
        [eClickGachaType.eMoneyOne] = new("1次{0}", FreeFirst, static type => type.singlePrice),
        [eClickGachaType.eMoneyTen] = new("10次{0}", FreeFirst, static type => type.multiPrice),
        [eClickGachaType.eTicketOne] = new("1次{0}", Tickets: 1),
        [eClickGachaType.eTicketTen] = new("10次{0}", Tickets: 10),
        [eClickGachaType.eDaily] = new("每日1次", PaidPrice: static type => type.dailyPaidPrice),
        [eClickGachaType.eFree] = new("免費1次"),
        [eClickGachaType.eFreeTen] = new("免費10次"),
        [eClickGachaType.eMoneyPaidOne] = new("1次付費{0}", PaidPrice: static type => type.singlePaidPrice),
        [eClickGachaType.eMoneyPaidTen] = new("10次付費{0}", PaidPrice: static type => type.multiPaidPrice),
    };

    [Authored] public PublicButton OkButton = null!, CancelButton = null!;
    [Authored] public Text BookForgingText = null!, m_reminderText = null!;
    [Authored] public Text haveFreeText = null!, havePaidText = null!, haveItemNumText = null!;
    [Authored] public Text remainingFreeText = null!, remainingPaidText = null!, remainingItemText = null!;

    /// <summary>Icon and name of the ticket. Their row is hidden if the player cannot pay for this workshop draw with tickets.</summary>
    [Authored] public Image m_itemImage = null!;
    [Authored] public Text m_itemText = null!;

    readonly LatestLoad ticket = new();
    ForgingTypeData forgingData = null!;

    static Player Player => User.Player;

    ButtonData Draw => m_buttonDict[uiControl.currentClickGachaType];

    public override void Initialize(SceneObject? setRootUI, ForgingUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        uiControl.ShowCheckUIObserver.Register(() => Show(false));
        uiControl.HideCheckUIObserver.Register(() => Hide(false));
        CancelButton.SetBtnListener(CancelOnClick);
        OkButton.SetBtnListener(OkOnClick);
        Hide(false);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        UpdateShowInfo();
    }

    public void UpdateShowInfo()
    {
        forgingData = uiControl.currentForgingGaechData!;
        (BookForgingText.Value, m_reminderText.Value) = (string.Format(Draw.Name, ForgingUI.GetFamilyName(uiControl.currentGachaType)), Draw.Reminder);

        // Free crystals are spent first. Paid crystals cover the rest of the price.
        var (price, paidPrice) = (Draw.Price?.Invoke(forgingData) ?? 0, Draw.PaidPrice?.Invoke(forgingData) ?? 0);
        var free = Math.Max(0, Player.Crystal - price);
        ShowChange(haveFreeText, remainingFreeText, Player.Crystal, free);
        ShowChange(havePaidText, remainingPaidText, Player.Crystal_Paid, Player.Crystal_Paid - paidPrice - (price - (Player.Crystal - free)));

        var hasTickets = forgingData.ticketID > 0;
        m_itemImage.Object.Parent!.ActiveSelf = hasTickets;
        if (!hasTickets) return;
        var tickets = User.ItemNetwork.GetItemQuantity(forgingData.ticketID);
        ShowChange(haveItemNumText, remainingItemText, tickets, tickets - Draw.Tickets);
        ticket.Run(PresetTools.GetCollectedInfo(SpoilType.Item, forgingData.ticketID), info => (m_itemImage.Sprite, m_itemText.Value) = (info.icon, info.name)).Forget();
    }

    public bool CheckResourse()
        => Player.Crystal_Total >= (Draw.Price?.Invoke(forgingData) ?? 0) && Player.Crystal_Paid >= (Draw.PaidPrice?.Invoke(forgingData) ?? 0);

    public void OkOnClick()
    {
        if (!forgingData.RecheckIsOpen())
        {
            CancelOnClick();
            uiControl.TimeUp();
        }
        else if (SystemTools.IsSBArmorySlotFull()) CancelOnClick();
        else if (CheckResourse())
        {
            uiControl.StartGacha();
            CancelOnClick();
        }
        else Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.MaterialNotEnough), Tools.GetSystemText(SystemText.MaterialNotEnoughGoToShop), () =>
        {
            CancelOnClick();
            var draw = new ForgingEventArgs(forgingData.id, uiControl.currentGachaType);
            GameManager.GetInstance()!.ReopenOnReturn(() => WorkshopUIControl.GetInstance()!.ShowUI(draw));
            ButtonFunctionTools.OpenShopUI(forgingData.crystal < 1 ? SecondShop : CrystalShop, null);
        });
    }

    public void CancelOnClick() => uiControl.HideCheckUI();

    /// <summary>Shows an amount before and after the payment. An arrow appears between them if they differ.</summary>
    static void ShowChange(Text now, Text then, int before, int after)
    {
        (now.Value, then.Value) = ($"{before}", $"{after}");
        then.Color = after < 0 ? missingColor : Color.White;
        then.Object.Parent!.Child("Arrow")!.ActiveSelf = before != after;
    }

    /// <summary>Texts and price of one payment button.</summary>
    /// <param name="Name">Name of the payment. "{0}" is replaced with "鍛造" for a draw of units, or with "精工" for a draw of accessories.</param>
    /// <param name="Price">Price in crystals, free or paid.</param>
    /// <param name="PaidPrice">Price in paid crystals only.</param>
    sealed record ButtonData(string Name, string Reminder = "", Func<ForgingTypeData, int>? Price = null, Func<ForgingTypeData, int>? PaidPrice = null, int Tickets = 0);
}
