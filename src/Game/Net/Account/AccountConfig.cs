namespace Kelto;

/// <summary>The login data that this device stores.</summary>
public class AccountConfig
{
    /// <summary>ID of the account; 0 if the device has no account.</summary>
    public int accountID;
    public string PlayerCode = "";

    /// <summary>Password of the account. It is encrypted in the file.</summary>
    public string password = "";

    /// <summary>Code that moves the account to another device. It is encrypted in the file.</summary>
    public string transferCode = "";
}
