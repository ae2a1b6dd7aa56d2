namespace Kelto.Networking;

/// <summary>The account as the server knows it.</summary>
public class Account
{
    public int ID;
    public string Operation = "", Password = "", TransferCode = "";

    /// <summary>Empty while no Google account is bound.</summary>
    public string GoogleUserID = "", GoogleEmailAddress = "";

    /// <summary>The code by which another device can take the account over.</summary>
    public string ContinuationCode = "";
    public short AccountStatus;
    public string PlayerID = "", Device = "", Country = "", AppleEmailAddress = "";

    /// <summary>Whether a device that keeps it can log in again.</summary>
    public bool IsWhole() => ID != 0 && Password + TransferCode != "";
}
