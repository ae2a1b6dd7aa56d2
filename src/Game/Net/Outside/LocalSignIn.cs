namespace Kelto;

/// <summary>Plays a sign-in: the player of this machine is always there, unless told otherwise.</summary>
public sealed class LocalSignIn(string network) : ISocialSignIn
{
    public SignInResult Result { get; set; }

    /// <summary>Who signs in. The built-in server takes tokens of the form "google:NAME" and refuses those without a name.</summary>
    public string User { get; set; } = Environment.UserName;

    public Task<(SignInResult Result, string Text)> SignIn()
        => Task.FromResult((Result, Result == SignInResult.Failed ? "The sign-in has failed." : $"{network}:{User}"));

    public void SignOut()
    {
    }
}
