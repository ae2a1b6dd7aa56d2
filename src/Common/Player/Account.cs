namespace Kelto.Networking;

/// <summary>The account as the server sends it to the client.</summary>
public class Account
{
    public int ID;
    public string Operation = "", Password = "", TransferCode = "";

    /// <summary>Empty if no Google account is bound.</summary>
    public string GoogleUserID = "", GoogleEmailAddress = "";

    /// <summary>Code with which another device can take over the account.</summary>
    public string ContinuationCode = "";
    public short AccountStatus;
    public string PlayerID = "", Device = "", Country = "", AppleEmailAddress = "";

    /// <summary>Returns whether the account contains what a device needs to log in again.</summary>
    public bool IsWhole() => ID != 0 && Password + TransferCode != "";
}
