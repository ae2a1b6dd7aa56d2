using Newtonsoft.Json;

namespace Kelto;

/// <summary>Plays a payment by card.</summary>
public sealed class LocalCardService : ICardService
{
    /// <summary>What it answers; null where the player changes her mind.</summary>
    public SDKResult? Result { get; set; } = new() { ReturnCode = "1" };

    /// <summary>What was shown last.</summary>
    public string Shown { get; private set; } = "";

    public void StartPayment(bool isSandBox, string authCode, Action<string> completed, Action<string> cancelled)
    {
        if (Result is null) cancelled("The payment was cancelled.");
        else completed(JsonConvert.SerializeObject(Result));
    }

    public void ShowDialog(string title, string text) => Shown = $"{title}: {text}";
}
