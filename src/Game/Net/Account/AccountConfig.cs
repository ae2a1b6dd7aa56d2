namespace Kelto;

/// <summary>What this device needs to log in again.</summary>
public class AccountConfig
{
    /// <summary>0 while the device has no account.</summary>
    public int accountID;
    public string PlayerCode = "";

    /// <summary>Both are secrets.</summary>
    public string password = "", transferCode = "";
}
