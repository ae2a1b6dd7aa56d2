/*
 * Carries the messages that move an account to another device, bind or unbind Google and Apple
 * accounts, and read the server's clock. ContinueAccountRequest names its kind of proof in
 * platform and puts the proof itself in IdToken. The two replies that implement ICheckedReply
 * report through IsWhole whether their essential data arrived.
 */
namespace Kelto.Networking;

public class ContinueAccountRequest
{
    /// <summary>How the player proves that the account is theirs: "Google" or "ContinuationCode".</summary>
    public string platform = "";
    public string? PlayerCode;

    /// <summary>Token from Google, or the code that the player has typed.</summary>
    public string IdToken = "";
}

public class ContinueAccountResponse : ICheckedReply
{
    public Account Account = new();
    public string PlayerCode = "";

    /// <summary>
    /// False if the account's ID is 0 or it has neither password nor transfer code; an empty
    /// PlayerCode does not matter.
    /// </summary>
    public bool IsWhole() => Account.IsWhole();
}

public class AddGoogleOAuthRequest : SnapshotMessage
{
    public int AccountID;
    public string IdToken = "";
}

public class AddGoogleOAuthResponse : SnapshotMessage
{
    public string googleUserId = "", googleEmail = "";
}

public class AddGoogleRemoveOAuthRequest
{
    public string IdToken = "";
}

public class RemoveGoogleOAuthResponse
{
    public string googleUserId = "", googleEmail = "";
}

public class AddAppleOAuthRequest
{
    public int AccountID;
    public string IdToken = "";
}

public class AddAppleOAuthResponse : SnapshotMessage
{
    public string AppleEmail = "";
}

public class AddAppleRemoveOAuthRequest
{
    public string IdToken = "";
}

public class RemoveAppleOAuthResponse
{
    public string AppleEmail = "";
}

public class GenerateContinuationCodeResponse : SnapshotMessage
{
    public string ContinuationCode = "";
}

public class GetServerTimeMessage : ICheckedReply
{
    public DateTime ServerTime;

    /// <summary>
    /// A reply without the time leaves the field at its default, year 1, and so is not whole.
    /// </summary>
    public bool IsWhole() => ServerTime != default;
}
