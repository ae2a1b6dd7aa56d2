namespace Kelto;

/// <summary>Hears of the steps that players take, so that others can see from where they came.</summary>
public interface IAnalytics
{
    /// <summary>Whether the player still has to be asked for her permission.</summary>
    bool AsksForPermission { get; }

    /// <param name="token">Names the step.</param>
    /// <param name="userCode">The number of the account.</param>
    void Send(string token, string userCode, int value1 = 0, int value2 = 0);

    void SendPayment(string item, int count, string currency, double price, string userCode);
}
