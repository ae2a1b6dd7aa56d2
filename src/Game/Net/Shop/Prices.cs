namespace Kelto;

/// <summary>Finds out whether the player can pay a price.</summary>
public static class Prices
{
    extension(Tools)
    {
        /// <summary>Returns how much of a currency the player has. Crystals include paid crystals.</summary>
        public static int GetCurrencyCount(Currency i_currencyType)
        {
            if (UserNetwork.GetInstance()?.Player is not { } player) return 0;
            return i_currencyType switch
            {
                Currency.Ore => player.Ore,
                Currency.Crystal => player.Crystal_Total,
                Currency.FurCoinStandard => player.FurCoinStandard,
                Currency.FurCoinPremium => player.FurCoinPremium,
                Currency.FriendPoint => player.FriendPoint,
                Currency.HonorPoint => player.HonorPoint,
                Currency.GuildPoint => player.GuildPoint,
                Currency.EventPoint => player.EventPoint,
                Currency.Crystal_Paid => player.Crystal_Paid,
                Currency.Coin => player.Coin,
                _ => 0,
            };
        }

        /// <summary>Returns whether a shop item costs real money.</summary>
        public static bool IsCashItem(int i_shopPresetId)
            => ShopPreset.Instance.DictID[i_shopPresetId].PriceDataList
                .Exists(price => price is { spoilType: SpoilType.Currency, contentId: (int)Currency.Cash });

        /// <summary>Returns whether the player can pay for a quantity of a shop item. If the price has several parts, each is checked separately.</summary>
        public static bool HasEnough(int i_shopPresetId, int i_multiplier)
            => ShopPreset.Instance.Find(i_shopPresetId) is { } article && article.PriceDataList.TrueForAll(price => Tools.HasEnough(price, i_multiplier));

        public static bool HasEnough(PriceData i_price, int i_multiplier) => i_price.spoilType switch
        {
            SpoilType.Currency => HasEnoughCurrency((Currency)i_price.contentId, i_price.price, i_multiplier),
            SpoilType.Item or SpoilType.System => HasEnoughItem(i_price.contentId, i_price.price, i_multiplier),
            _ => true,
        };

        public static bool HasEnoughCurrency(Currency i_currencyType, int _price, int i_multiplier)
            => GetCurrencyCount(i_currencyType) >= (long)_price * i_multiplier;

        public static bool HasEnoughItem(int i_itemId, int i_price, int i_multiplier)
            => (UserNetwork.GetInstance()?.ItemNetwork.GetItemQuantity(i_itemId) ?? 0) >= (long)i_price * i_multiplier;
    }
}
