namespace Kelto;

/// <summary>The login data that this device stores.</summary>
public class AccountConfig
{
    /// <summary>ID of the account; 0 if the device has no account.</summary>
    public int accountID;
    public string PlayerCode = "";

    /// <summary>Password of the account, and the code that moves the account to another device. Both are encrypted in the file.</summary>
    public string password = "", transferCode = "";
}
