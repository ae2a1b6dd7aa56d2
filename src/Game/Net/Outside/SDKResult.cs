namespace Kelto.Networking;

/// <summary>What the card service says of a payment.</summary>
public sealed class SDKResult
{
    /// <summary>"1" where it was made.</summary>
    public string ReturnCode = "";
    public string ReturnMsg = "", PayResult = "", FacTradeSeq = "", PaymentType = "", Amount = "", Currency = "", MyCardTradeNo = "", MyCardType = "", PromoCode = "", SerialId = "";
}
