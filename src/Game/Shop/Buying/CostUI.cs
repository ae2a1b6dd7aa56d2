namespace Kelto.ShopScene;

/// <summary>One part of a price: the icon of a currency or item, and the amount.</summary>
public sealed class CostUI : Component
{
    const float CountSeconds = 0.15f;
    const string NotEnough = "<color=#EB4960>{0}</color> ";

    [Authored] public Image icon = null!;
    [Authored] public Text text = null!;

    /// <summary>Replaces the icon if the price is in real money. Its color is also used for the amount.</summary>
    [Authored] public Text dollarText = null!;

    /// <summary>Line that separates this part from the previous one.</summary>
    [Authored] public SceneObject separator = null!;

    /// <summary>Color of the amount and of single-colored icons on a paper background.</summary>
    [Authored] public Color textColor;

    readonly LatestLoad iconLoad = new();
    int shownAmount;

    /// <summary>Shows the price of a single item.</summary>
    public void SetCost(PriceData price)
    {
        var isMoney = price is { spoilType: SpoilType.Currency, contentId: (int)Currency.Cash };
        dollarText.Object.ActiveSelf = isMoney;
        text.Color = isMoney ? dollarText.Color : textColor;
        icon.Object.ActiveSelf = !isMoney && price is not { spoilType: SpoilType.Currency, contentId: (int)Currency.Free };
        icon.Color = price.spoilType == SpoilType.Currency && HasLightIcon((Currency)price.contentId) ? textColor : Color.White;
        iconLoad.Run(GetIcon(price), sprite => icon.Sprite = sprite).Forget();
        Tweens.Stop(text);
        text.Value = $"{shownAmount = price.price}";
    }

    /// <summary>Shows the total price. The number counts up or down to it, and is red if the player cannot pay.</summary>
    public void UpdateText(bool i_hasEnough, long i_totalPrice)
    {
        var total = (int)Math.Min(i_totalPrice, int.MaxValue);
        Tweens.Stop(text);
        text.CountTo(shownAmount, total, CountSeconds, i_hasEnough ? "{0}" : NotEnough);
        shownAmount = total;
    }

    /// <summary>Returns true for currencies whose icon has a single light color. Without <see cref="textColor"/>, it would be invisible on paper.</summary>
    static bool HasLightIcon(Currency currency)
        => currency is Currency.FriendPoint or Currency.HonorPoint or Currency.GuildPoint or Currency.DuelPoint;

    static Task<Sprite?> GetIcon(PriceData price) => price.spoilType == SpoilType.Currency
        ? Task.FromResult(GameManager.GetInstance()!.UISystem.GetCurrencySprite((Currency)price.contentId))
        : ItemsPreset.Instance.GetIconSprite(price.contentId);
}
