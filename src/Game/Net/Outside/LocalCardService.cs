using Newtonsoft.Json;

namespace Kelto;

/// <summary>Local replacement for payments with prepaid cards.</summary>
public sealed class LocalCardService : ICardService
{
    /// <summary>The result of the next payment; null if the player cancels it.</summary>
    public SDKResult? Result { get; set; } = new() { ReturnCode = "1" };

    /// <summary>Title and text of the last dialog.</summary>
    public string LastDialog { get; private set; } = "";

    public void StartPayment(bool isSandBox, string authCode, Action<string> completed, Action<string> cancelled)
    {
        if (Result is null) cancelled("The payment was cancelled.");
        else completed(JsonConvert.SerializeObject(Result));
    }

    public void ShowDialog(string title, string text) => LastDialog = $"{title}: {text}";
}
