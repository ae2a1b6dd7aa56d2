namespace Kelto.MainScene;

/// <summary>A package in the list, with its price and the reason if it is unavailable.</summary>
public sealed class PackageItemUI : Component
{
    [Authored] public Image rarityBg = null!, m_icon = null!;
    [Authored] public Text m_titleText = null!, m_description = null!;
    [Authored] public PublicButton m_priceTagButton = null!;
    [Authored] public SceneObject m_subscriptionLock = null!, m_purchasedLock = null!;

    /// <summary>Content of the package's card. It is more transparent while the player cannot buy the package.</summary>
    [Authored] public Group content = null!;

    /// <param name="i_act">Opens the package's purchase window.</param>
    /// <param name="suggestMonthlyCard">Called instead of <paramref name="i_act"/> if the player has no monthly card, which is required for packages.</param>
    public void SetInfo(ShopPreset row, IconInfo info, Action i_act, Action suggestMonthlyCard)
    {
        var (isSubscribed, isSoldOut) = (SpecialOfferTools.HasSubscribed(), SpecialOfferTools.HasPurchasedMax(row.ID));
        (m_titleText.Value, m_description.Value, m_icon.Sprite, rarityBg.Sprite) = (row.name, BreakLine(info.tip), info.icon, info.rarityBg);
        m_subscriptionLock.ActiveSelf = !isSubscribed;
        m_purchasedLock.ActiveSelf = isSoldOut;
        content.Alpha = isSoldOut ? 0.4f : isSubscribed ? 1 : 0.62f;
        m_priceTagButton.SetBtnText(GetPriceTag(row));
        m_priceTagButton.SetBtnListener(i_act, isSubscribed ? null : suggestMonthlyCard);
        m_priceTagButton.SetBtnState(isSubscribed && !isSoldOut ? PublicButton.ButtonState.Default : PublicButton.ButtonState.Disable);
    }

    /// <summary>Breaks a long text into two lines, at the punctuation mark that is nearest to its middle.</summary>
    static string BreakLine(string tip)
    {
        const int maxLineLength = 16;
        var breaks = Enumerable.Range(1, Math.Max(tip.Length - 1, 0)).Where(position => tip[position - 1] is '，' or '、' or '。').ToList();
        return tip.Length <= maxLineLength || breaks.Count == 0 ? tip : tip.Insert(breaks.MinBy(position => Math.Abs(position - tip.Length / 2f)), "\n");
    }

    static string GetPriceTag(ShopPreset row)
    {
        var prices = row.PriceDataList.Where(static price => price.price > 0).Select(static price => $"{price.price}{Tools.GetSystemText((Currency)price.contentId)}").ToList();
        return prices.Count == 0 ? "免費取得" : $"花費{string.Join('、', prices)}購買";
    }
}
