using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Pays through the card service. No platform of the game supports this yet, so the player can only reach <see cref="DoPurchasing"/>, which shows a message
/// about this.
/// </summary>
public sealed class MyCardPurchasingController : Component
{
    /// <summary>Code from the server that identifies the payment.</summary>
    [Authored(Optional = true)] public string AuthCode = "";

    /// <summary>Name of the paid product in the store.</summary>
    [Authored(Optional = true)] public string ProductName = "";
    [Authored(Optional = true)] public bool SandBoxMode;

    public void DoPurchasing(IAPProductPreset preset)
        => Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), Tools.GetSystemText(SystemText.PlatformNotSupport));

    public void StartPay() => Outside.Card.StartPayment(SandBoxMode, AuthCode, result => PayCompleted(result).Forget(), PayCancel);

    /// <summary>Asks the server whether the payment has succeeded. The result from the card service is only displayed, not trusted.</summary>
    public async Task PayCompleted(string result)
    {
        if (Read(result) is not { } payment)
        {
            Log.Warning($"The card service returned an unreadable payment result for {ProductName}. The server was not asked to confirm the purchase.");
            return;
        }
        if (payment.ReturnCode != "1")
            Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), $"Return Code: {payment.ReturnCode}\nReturn Msg: {payment.ReturnMsg}");

        if (await User.ShopNetwork.PurchaseMyCard(AuthCode, SandBoxMode) is not { } reply) return;
        var productName = ShopPreset.Instance.Find(IAPProductPreset.Instance.FindProductName(ProductName)?.shopPresetID ?? 0)?.name ?? ProductName;
        var text = reply.isPurchasingSucceed
            ? Tools.GetSystemText(SystemText.PurchaseSucceedMsg)
            : $"{Tools.GetSystemText(SystemText.PurchaseNotConfirmMsg)}\n{Tools.GetSystemText(SystemText.PurchaseFailedHint)}\n{{1}}";
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.PurchaseResult), string.Format(text, productName, ((int)reply.errorCode).GetDescription()));
    }

    static void PayCancel(string result) => Outside.Card.ShowDialog("Notification", result);

    static SDKResult? Read(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<SDKResult>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
