namespace Kelto;

/// <summary>Statistics service. It counts the steps that players reach.</summary>
public interface IAnalytics
{
    /// <summary>Whether the player must still be asked for permission.</summary>
    bool AsksForPermission { get; }

    /// <param name="token">ID of the step.</param>
    /// <param name="userCode">ID of the account.</param>
    void Send(string token, string userCode, int value1 = 0, int value2 = 0);

    void SendPayment(string item, int count, string currency, double price, string userCode);
}
