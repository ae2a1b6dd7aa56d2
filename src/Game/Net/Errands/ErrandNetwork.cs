/*
 * Keeps the errand dictionary in step with the server's replies. Loading replaces its contents,
 * starting an errand sets one entry, and cancelling or finishing removes one. Replies to the last
 * three also carry the team, which is stored in TeamNetwork before the caller's action runs, so
 * the action sees both changes.
 */
namespace Kelto.Networking;

/// <summary>The player's errands. A team on an errand is away for a set time and returns with rewards.</summary>
public sealed class ErrandNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Errands by the ID of their row in the data table.</summary>
    public Dictionary<int, Errand> errandDict { get; } = [];

    /// <summary>IDs of the units that are on an errand.</summary>
    public List<long> errandSabrels => [.. errandDict.Values.SelectMany(errand => errand.SBIDs)];

    /// <summary>
    /// False if there are no errands.
    /// </summary>
    public bool IsAnyErrandCompleted => errandDict.Values.Any(errand => errand.TimeSpan == TimeSpan.Zero);

    /// <summary>
    /// Reports every error as handled, so the player sees no message. The action receives the live
    /// dictionary, not a copy.
    /// </summary>
    public Task<Errand[]?> GetErrandData(Action<Dictionary<int, Errand>>? action = null)
        => Request<Errand[]>("errand/geterranddata", null, errands =>
        {
            RecvErrandList(errands);
            action?.Invoke(errandDict);
        }, handleError: _ => true);

    public Task<ErrandDataMessage?> StartErrand(ErrandExecuteRequest request, Action<Errand>? action = null)
        => Request<ErrandDataMessage>("errand/starterrand", request, reply =>
        {
            ModifyErrandList([reply.Errand]);
            Return(reply.Team);
            action?.Invoke(reply.Errand);
        });

    /// <summary>
    /// The errandID argument only goes to the server. The entry to remove is found by the ErrandID
    /// in the reply.
    /// </summary>
    public Task<ErrandDataMessage?> ErrandCancel(long errandID, Action<Errand>? action = null)
        => Request<ErrandDataMessage>("errand/errandcancel", errandID, reply =>
        {
            RemoveErrand([reply.Errand]);
            Return(reply.Team);
            action?.Invoke(reply.Errand);
        }, appliesChanges: false);

    public Task<ErrandFinishResponse?> ErrandComplete(long errandID, Action<ErrandFinishResponse>? action = null)
        => Finish("errand/errandcomplete", errandID, action);

    /// <summary>Ends an errand early. Returns null after a failure.</summary>
    public Task<ErrandFinishResponse?> ForceErrandComplete(long errandID, Action<ErrandFinishResponse>? action = null)
        => Finish("errand/errandcompleteforce", errandID, action);

    public void RecvErrandList(Errand[]? errands) => errandDict.ReplaceAll(errands, errand => errand.ErrandID);

    /// <summary>
    /// Merges into the dictionary: entries that are not in the array stay. Null changes nothing.
    /// </summary>
    public void ModifyErrandList(Errand[]? errands)
    {
        foreach (var errand in errands ?? []) errandDict[errand.ErrandID] = errand;
    }

    public void RemoveErrand(Errand[]? errands)
    {
        // Remove ignores an ID that is not in the dictionary.
        foreach (var errand in errands ?? []) errandDict.Remove(errand.ErrandID);
    }

    /// <summary>
    /// Shared by normal and early completion, which differ only in the request path.
    /// </summary>
    Task<ErrandFinishResponse?> Finish(string path, long errandID, Action<ErrandFinishResponse>? action)
        => Request<ErrandFinishResponse>(path, errandID, reply =>
        {
            RemoveErrand([reply.Errand]);
            Return(reply.Team);
            action?.Invoke(reply);
        });

    /// <summary>
    /// Replaces the whole team object, so code that kept the old one does not see the new state.
    /// </summary>
    void Return(Team team) => userNetwork.TeamNetwork.teamList[team.TeamIndex] = team;
}
