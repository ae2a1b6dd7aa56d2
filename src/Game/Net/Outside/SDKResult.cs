namespace Kelto.Networking;

/// <summary>Result of a payment with a prepaid card.</summary>
public sealed class SDKResult
{
    /// <summary>"1" if the payment has succeeded.</summary>
    public string ReturnCode = "";
    public string ReturnMsg = "", PayResult = "", FacTradeSeq = "", PaymentType = "", Amount = "", Currency = "", MyCardTradeNo = "", MyCardType = "", PromoCode = "", SerialId = "";
}
