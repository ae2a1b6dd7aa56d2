namespace Kelto.Networking;

/// <summary>The pass of the season.</summary>
public sealed class PassNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Null between the seasons.</summary>
    public Pass? Pass { get; private set; }

    public void RecvPassInfo(Pass? pass) => Pass = pass;

    /// <summary>Takes all rewards that wait.</summary>
    public Task<PassResponse?> GetPassReward(Action<List<Spoil>>? action = null)
        => Ask<PassResponse>("pass/getpassreward", new PassMessage { PassID = Pass!.PassID }, reply => action?.Invoke(reply.DropsList));
}
