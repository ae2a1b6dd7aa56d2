namespace Kelto.Networking;

/// <summary>The player's season pass, and the request for its rewards.</summary>
public sealed class PassNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>The player's season pass; null between two seasons.</summary>
    public Pass? Pass { get; private set; }

    public void RecvPassInfo(Pass? pass) => Pass = pass;

    /// <summary>Claims all available rewards of the season pass. Returns null after a failure.</summary>
    public Task<PassResponse?> GetPassReward(Action<List<Spoil>>? action = null)
        => Request<PassResponse>("pass/getpassreward", new PassMessage { PassID = Pass!.PassID }, reply => action?.Invoke(reply.DropsList));
}
