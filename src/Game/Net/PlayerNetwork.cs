/*
 * Answers a name change by running the failure callback, if given.
 */
namespace Kelto.Networking;

[Unbuilt]
public class PlayerNetwork
{
    public void ModifyPlayerName(string playName, Action<ModifyNameResponseMessage> action, Action? i_onFail) => i_onFail?.Invoke();
}
