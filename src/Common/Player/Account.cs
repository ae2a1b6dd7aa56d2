namespace Kelto.Networking;

/// <summary>The account as the server sends it to the client.</summary>
public class Account
{
    public int ID;
    public string Operation = "", Password = "", TransferCode = "";

    /// <summary>User ID and mail address of the bound Google account; empty if there is none.</summary>
    public string GoogleUserID = "", GoogleEmailAddress = "";

    /// <summary>Code with which another device can take over the account.</summary>
    public string ContinuationCode = "";
    public short AccountStatus;
    public string PlayerID = "", Device = "", Country = "", AppleEmailAddress = "";

    /// <summary>Returns whether the account contains what a device needs to log in again.</summary>
    public bool IsWhole() => ID != 0 && Password + TransferCode != "";
}
