namespace Kelto;

/// <summary>Local replacement for the statistics service. It sends nothing.</summary>
public sealed class LocalAnalytics : IAnalytics
{
    public bool AsksForPermission { get; set; }

    /// <summary>Everything that the game has sent since its start.</summary>
    public List<string> Events { get; } = [];

    public void Send(string token, string userCode, int value1, int value2) => Events.Add($"{token} {userCode} {value1} {value2}");

    public void SendPayment(string item, int count, string currency, double price, string userCode)
        => Events.Add($"{item} {count} {currency} {price} {userCode}");
}
