namespace Kelto.ShopScene;

/// <summary>One part of a price: the sign of what is paid, and how much of it.</summary>
public sealed class CostUI : Component
{
    const float CountSeconds = 0.15f;
    const string NotEnough = "<color=#EB4960>{0}</color> ";

    [Authored] public Image icon = null!;
    [Authored] public Text text = null!;

    /// <summary>Stands for the sign of real money, which always hangs on lacquer.</summary>
    [Authored] public Text dollarText = null!;

    /// <summary>Parts it from the one before.</summary>
    [Authored] public SceneObject line = null!;

    /// <summary>The colour of numbers and plain signs on paper.</summary>
    [Authored] public Color ink;

    readonly Latest sign = new();
    int shown;

    /// <summary>Shows the price of one.</summary>
    public void SetCost(PriceData price)
    {
        var isMoney = price is { spoilType: SpoilType.Currency, contentId: (int)Currency.Cash };
        dollarText.Object.ActiveSelf = isMoney;
        text.Color = isMoney ? dollarText.Color : ink;
        icon.Object.ActiveSelf = !isMoney && price is not { spoilType: SpoilType.Currency, contentId: (int)Currency.Free };
        icon.Color = price.spoilType == SpoilType.Currency && IsPlain((Currency)price.contentId) ? ink : Color.White;
        sign.Take(GetSign(price), sprite => icon.Sprite = sprite).Forget();
        Tweens.Stop(text);
        text.Value = $"{shown = price.price}";
    }

    /// <summary>Counts on to what several cost.</summary>
    public void UpdateText(bool i_hasEnough, long i_totalPrice)
    {
        var total = (int)Math.Min(i_totalPrice, int.MaxValue);
        Tweens.Stop(text);
        text.CountTo(shown, total, CountSeconds, i_hasEnough ? "{0}" : NotEnough);
        shown = total;
    }

    /// <summary>Some currencies have a light sign of one colour, which nobody would see on paper.</summary>
    static bool IsPlain(Currency currency)
        => currency is Currency.FriendPoint or Currency.HonorPoint or Currency.GuildPoint or Currency.EventPoint or Currency.DuelPoint;

    static Task<Sprite?> GetSign(PriceData price) => price.spoilType == SpoilType.Currency
        ? Task.FromResult(GameManager.GetInstance()!.UISystem.GetCurrencySprite((Currency)price.contentId))
        : ItemsPreset.Instance.GetIconSprite(price.contentId);
}
