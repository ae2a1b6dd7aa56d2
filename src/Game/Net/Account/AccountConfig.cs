namespace Kelto;

/// <summary>The login data that this device stores.</summary>
public class AccountConfig
{
    /// <summary>0 if the device has no account.</summary>
    public int accountID;
    public string PlayerCode = "";

    /// <summary>Both are secrets. They are encrypted in the file.</summary>
    public string password = "", transferCode = "";
}
