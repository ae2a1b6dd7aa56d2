namespace Kelto;

public enum SignInResult
{
    Done, Cancelled, Failed,
}

/// <summary>Sign-in with an account of another service, such as Google.</summary>
public interface ISocialSignIn
{
    /// <summary>Lets the player sign in. The text is a token that proves the account to the game server, or an error message after a failure.</summary>
    Task<(SignInResult Result, string Text)> SignIn();

    /// <summary>Signs out, so that the player can select another account the next time.</summary>
    void SignOut();
}
