namespace Kelto.LoginScene;

/// <summary>What the player has typed to go on with an account from another device.</summary>
public sealed record ContinuationCodeInfo(string id, string code)
{
    public bool valid => id != "" && code != "";
}
