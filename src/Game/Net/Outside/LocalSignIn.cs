using System.Security.Cryptography;

namespace Kelto;

/// <summary>Local replacement for the sign-in with another service. The user of this machine is always signed in, unless a test sets another result.</summary>
public sealed class LocalSignIn(string network) : ISocialSignIn
{
    public SignInResult Result { get; set; }

    public string User { get; set; } = Environment.UserName;

    /// <summary>
    /// The file with the secret that proves who the user is. It is outside the player's folder, because players need this sign-in when they have
    /// lost that folder.
    /// </summary>
    static string KeyPath => DataFolder.Path + ".sign-in";

    /// <summary>The token has the form "google:NAME:SECRET". The built-in server rejects tokens without a name or secret.</summary>
    public Task<(SignInResult Result, string Text)> SignIn()
    {
        if (Result != SignInResult.Done) return Task.FromResult((Result, "The sign-in has failed."));
        try
        {
            return Task.FromResult((Result, $"{network}:{User}:{ReadKey()}"));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return Task.FromResult((SignInResult.Failed, exception.Message));
        }
    }

    public void SignOut()
    {
    }

    static string ReadKey()
    {
        var key = SafeFile.ReadOrSetAside(KeyPath, static text => text);
        if (key is null) SafeFile.Write(KeyPath, key = RandomNumberGenerator.GetHexString(32));
        Log.HideSecret(key);
        return key;
    }
}
