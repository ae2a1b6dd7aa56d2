namespace Kelto.MainScene;

/// <summary>Asks for how many missed days the player wants to make up, and says what that takes.</summary>
public sealed class LoginBonusPurchaseConfirmUI : Component
{
    [Authored] public Text m_text1 = null!, m_text2 = null!, m_amountChange = null!;
    [Authored] public SceneObject note = null!;
    [Authored] public Image rarityBg = null!, icon = null!;
    [Authored] public QuantityControlUI quantity = null!;
    [Authored] public PublicButton m_confirm = null!, m_cancel = null!;

    public void SetCard(IconInfo card) => (rarityBg.Sprite, icon.Sprite) = (card.rarityBg, card.icon);

    /// <param name="cards">How many the player has; what they do not cover costs the price for each day.</param>
    /// <param name="makeUp">Told how many days are paid with cards, and how many otherwise.</param>
    public void Open(int missed, int cards, PriceData price, Action<int, int> makeUp)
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
            m_confirm.SetBtnListener(canPay ? () => makeUp(used, paid) : static () => SpecialOfferUIControl.GetInstance()!.GoShopping());
            m_confirm.SetBtnState(canPay ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Default);
        }
    }

    public void Close() => Object.ActiveSelf = false;
}
