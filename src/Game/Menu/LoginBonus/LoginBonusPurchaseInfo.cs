using Kelto.Networking;

namespace Kelto;

/// <summary>The reward of one day, as a calendar displays it.</summary>
public sealed class LoginBonusPurchaseInfo
{
    public LoginBonusPreset preset = null!;
    public Sprite? icon, rarityBg;

    /// <summary>Whether players with a monthly card receive the reward twice.</summary>
    public bool subscriptionExtra;
    public int quantity;
    public string tip = "", name = "";

    /// <summary>The reward that the player receives now. With a monthly card, the quantity may be doubled.</summary>
    public Spoil Reward => new(preset.bonusType, preset.contentID, subscriptionExtra && SpecialOfferTools.HasSubscribed() ? 2 * quantity : quantity);
}
