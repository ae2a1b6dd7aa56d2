/*
 * Sends profile changes to the server and copies the sent value into the shared Player only in the
 * callback that receives the reply. The caller's action runs last, so it already sees the new
 * value.
 */
namespace Kelto.Networking;

/// <summary>Requests that change the player's profile.</summary>
public sealed class PlayerNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>
    /// Changes the player's name. In the response, <c>IsModify</c> is false if the server does not accept the name. Returns null after a failure.
    /// </summary>
    public Task<ModifyNameResponseMessage?> ModifyPlayerName(string playName, Action<ModifyNameResponseMessage>? action = null, Action? i_onFail = null) => StartOperation(async () =>
    {
        var reply = await Request<ModifyNameResponseMessage>("player/modifyplayername", new ModifyNameMessage { PlayerName = playName }, reply =>
        {
            // A reply can still refuse the name. Player.Name then stays as it was and no event is
            // raised, but action runs all the same.
            if (reply.IsModify)
            {
                userNetwork.Player.Name = playName;
                userNetwork.UserNetworkEvent.UpdatePlayerInfo.Notify();
            }
            action?.Invoke(reply);
        });
        // Covers only a missing reply. A refused name reaches action instead, so callers must
        // check IsModify.
        if (reply is null) i_onFail?.Invoke();
        return reply;
    });

    public Task<UpdateSelfIntroductionRsp?> UpdateSelfIntroduction(string content, Action<UpdateSelfIntroductionRsp>? action = null)
        => Request<UpdateSelfIntroductionRsp>("player/updateselfintroduction", new UpdateSelfIntroductionReq { Content = content }, reply =>
        {
            userNetwork.Player.SelfIntroduction = content;
            action?.Invoke(reply);
        });

    public Task<ChangeSecretaryRsp?> ChangeSecretary(long sbID, Action<ChangeSecretaryRsp>? action = null)
        => Request<ChangeSecretaryRsp>("player/changesecretary", new ChangeSecretaryReq { SBID = sbID }, reply =>
        {
            // Set before the event, so that listeners who read Player.SecretaryID find the new
            // unit.
            userNetwork.Player.SecretaryID = sbID;
            userNetwork.UserNetworkEvent.ChangeSecretary.Notify(sbID);
            action?.Invoke(reply);
        });
}
