namespace Kelto;

public enum SignInResult
{
    Done, Cancelled, Failed,
}

/// <summary>Lets the player show who she is through an account that she has elsewhere.</summary>
public interface ISocialSignIn
{
    /// <summary>The text is a token that proves it to the server or, after a failure, what has gone wrong.</summary>
    Task<(SignInResult Result, string Text)> SignIn();

    /// <summary>Lets the next one be somebody else.</summary>
    void SignOut();
}
