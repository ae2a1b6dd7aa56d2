using Kelto.Networking;

namespace Kelto;

/// <summary>What a calendar shows of the gift of one day.</summary>
public sealed class LoginBonusPurchaseInfo
{
    public LoginBonusPreset preset = null!;
    public Sprite? icon, rarityBg;

    /// <summary>Whether those with a monthly card get it twice.</summary>
    public bool subscriptionExtra;
    public int quantity;
    public string tip = "", name = "";

    /// <summary>What the player gets for it now.</summary>
    public Spoil Reward => new(preset.bonusType, preset.contentID, subscriptionExtra && SpecialOfferTools.HasSubscribed() ? 2 * quantity : quantity);
}
