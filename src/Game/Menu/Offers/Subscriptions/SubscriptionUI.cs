/*
 * Builds one card and one rule entry for each subscription row, then updates the cards from the
 * player's remaining days. CreateItems has to finish before the first Refresh, which reads the
 * list it creates. A tap on a card's button asks for confirmation before the control starts the
 * purchase.
 */
namespace Kelto.MainScene;

/// <summary>List of the monthly cards, with a button that opens their rules.</summary>
public sealed class SubscriptionUI : UIView<SubscriptionUIControl>
{
    [Authored] public SubscriptionItem m_subscriptionItemTemplate = null!;
    [Authored] public SubscriptionRuleDescriptionUI m_descriptionUI = null!;
    [Authored] public Button m_rulesButton = null!;

    Rows<SubscriptionItem>? cards;

    public override void Initialize(SceneObject? setRootUI, SubscriptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_rulesButton.Clicked = m_descriptionUI.Open;
        Hide(false);
    }

    public async Task CreateItems()
    {
        var rows = SubscriptionPreset.Instance.Datas;
        var pictures = await Task.WhenAll(rows.Select(static row => AddressableTools.LoadAssetSpriteAsync(row.mainImage)));
        cards = new Rows<SubscriptionItem>(m_subscriptionItemTemplate);
        foreach (var (row, picture) in rows.Zip(pictures))
        {
            // Add runs before the arguments are evaluated, so Count already includes the new card
            // and the first one gets index 0.
            cards.Add().SetInfo(row, picture, cards.Count - 1, () => SpecialOfferTools.ConfirmPayment(row.ID, () => uiControl.Subscribe(row).Forget()));
            m_descriptionUI.Add(row, picture);
        }
    }

    /// <summary>Updates the remaining days of each card.</summary>
    public void Refresh()
    {
        // Cards are matched to rows by position, so both must keep the order used in CreateItems.
        foreach (var (index, row) in SubscriptionPreset.Instance.Datas.Index()) cards![index].SetDaysLeft(SpecialOfferTools.GetDaysLeft(row.ID));
    }
}
