/*
 * Writes both prices as plain numbers beside their currency icons. The shop list, the item details
 * and the purchase dialog share it, and the purchase dialog recolors the two texts itself.
 */
namespace Kelto.DormScene;

/// <summary>Shows a furniture price in both currencies.</summary>
public sealed class FurniturePriceUI : Component
{
    [Authored] public Image standardIcon = null!, premiumIcon = null!;
    [Authored] public Text standardText = null!, premiumText = null!;

    public void Show(int standard, int premium)
    {
        var pictures = GameManager.GetInstance()!.UISystem;
        (standardIcon.Sprite, standardText.Value) = (pictures.GetCurrencySprite(Currency.FurCoinStandard), $"{standard}");
        (premiumIcon.Sprite, premiumText.Value) = (pictures.GetCurrencySprite(Currency.FurCoinPremium), $"{premium}");
    }
}
