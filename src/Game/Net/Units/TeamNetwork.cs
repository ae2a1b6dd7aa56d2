/*
 * Runs a team change immediately, within the call that requests it.
 */
namespace Kelto.Networking;

[Unbuilt]
public class TeamNetwork
{
    public void SendModifyTeam(Action action) => action();
}
