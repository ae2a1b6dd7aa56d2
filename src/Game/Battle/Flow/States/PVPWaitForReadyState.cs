using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Waits until the server has reported that both players are ready. If the connection is lost, the battle continues, and <see cref="PVPWaitServerState"/> ends
/// the match.
/// </summary>
public sealed class PVPWaitForReadyState() : IBattleState("等待雙方準備好")
{
    protected override IEnumerator Play()
    {
        var match = Core.GetSystem<PVPSystem>()!;
        match.CheckIamReady();
        yield return Wait.Until(() => match.isReady || !User.WebSocketManager.IsConnected);
    }
}
