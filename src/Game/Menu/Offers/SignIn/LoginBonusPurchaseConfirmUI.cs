namespace Kelto.MainScene;

/// <summary>Window in which the player selects how many missed days to sign in for, and sees the cost.</summary>
public sealed class LoginBonusPurchaseConfirmUI : Component
{
    [Authored] public Text m_text1 = null!, m_text2 = null!, m_amountChange = null!;
    [Authored] public SceneObject note = null!;
    [Authored] public Image rarityBg = null!, icon = null!;
    [Authored] public QuantityControlUI quantity = null!;
    [Authored] public PublicButton m_confirm = null!, m_cancel = null!;

    public void SetCard(IconInfo card) => (rarityBg.Sprite, icon.Sprite) = (card.rarityBg, card.icon);

    /// <param name="missed">Number of missed days.</param>
    /// <param name="cards">Number of make-up cards that the player has. Each card pays for one day.</param>
    /// <param name="price">Price of each day that no card pays for.</param>
    /// <param name="signDays">Called with two numbers of days: those that cards pay for, and those that cost <paramref name="price"/>.</param>
    public void Open(int missed, int cards, PriceData price, Action<int, int> signDays)
    {
        Object.ActiveSelf = true;
        m_text1.Value = $"可補簽日： {missed}日";
        m_cancel.SetBtnListener(Close);
        quantity.ResetUI();
        quantity.SetupMaxQuantity(missed);
        quantity.SetupExtraUpdateAction(ShowCost);
        ShowCost(quantity.curQuantity);

        void ShowCost(int days)
        {
            var (used, paid) = (Math.Min(days, cards), Math.Max(days - cards, 0));
            var (canPay, currency) = (Tools.HasEnough(price, paid), Tools.GetSystemText((Currency)price.contentId));
            m_amountChange.Value = $"{cards} → {cards - used}";
            note.ActiveSelf = paid > 0;
            m_text2.Value = canPay ? $"補簽卡不足，需消耗{paid * price.price}個{currency}" : $"補簽卡不足，{currency}不足";
            m_confirm.SetBtnText(canPay ? "確定" : "前往商城");
            m_confirm.SetBtnListener(canPay ? () => signDays(used, paid) : static () => SpecialOfferUIControl.GetInstance()!.OpenShop());
            m_confirm.SetBtnState(canPay ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Default);
        }
    }

    public void Close() => Object.ActiveSelf = false;
}
