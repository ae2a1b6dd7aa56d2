namespace Kelto.LoginScene;

/// <summary>The account and continuation code that the player has typed.</summary>
public sealed record ContinuationCodeInfo(string id, string code)
{
    public bool valid => id != "" && code != "";
}
