/*
 * Looks up display texts by enum value and splits texts at separators. A currency is first turned
 * into a SystemText and then takes the same way through the table.
 */
namespace Kelto;

public static partial class Tools
{
    /// <summary>
    /// The number of the enum member is the ID searched in SystemTextPreset, so renumbering a
    /// member changes its text. A missing row or a null text gives "error", never null.
    /// </summary>
    public static string GetSystemText(SystemText SystemTextEnum) => SystemTextPreset.Instance.Find((int)SystemTextEnum)?.text ?? "error";

    /// <summary>
    /// Currency.Wood, for example, becomes SystemText.Woods, whose row is then read. A currency
    /// without its own case gets the text of Cash.
    /// </summary>
    public static string GetSystemText(Currency i_currency) => GetSystemText(i_currency switch
    {
        Currency.Wood => SystemText.Woods,
        Currency.Metal => SystemText.Metals,
        Currency.AnimalProduct => SystemText.AnimalProduct,
        Currency.Ore => SystemText.Ore,
        Currency.SoulStone => SystemText.SoulStone,
        Currency.Crystal => SystemText.Crystal,
        Currency.KizunaPoint => SystemText.KizunaPoint,
        Currency.FurCoinStandard => SystemText.FurCoinStandard,
        Currency.FurCoinPremium => SystemText.FurCoinPremium,
        Currency.FriendPoint => SystemText.FriendPoint,
        Currency.HonorPoint => SystemText.HonorPoint,
        Currency.GuildPoint => SystemText.GuildPoint,
        Currency.EventPoint => SystemText.EventPoint,
        Currency.DuelPoint => SystemText.DuelPoint,
        Currency.Crystal_Paid => SystemText.Crystal_Paid,
        Currency.Coin => SystemText.Coin,
        Currency.Free => SystemText.Free,
        _ => SystemText.Cash,
    });

    /// <summary>How much of a currency the player has.</summary>
    [Unbuilt]
    public static int GetCurrencyCount(Currency i_currencyType) => 0;

    /// <summary>The parts between separators, empty ones too; an empty text is one empty part.</summary>
    public static string[] StringSplit(string? str, params char[] separators) => (str ?? "").Split(separators);
}
