using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The server has to allow an attack, or the other player has the turn. <see cref="PVPSystem"/> leads on when the answer is there.</summary>
public sealed class PVPWaitServerState(PVPSystemState waitsFor) : IBattleState("等待對手與伺服器")
{
    public PVPSystemState WaitsFor => waitsFor;

    protected override IEnumerator Play()
    {
        if (waitsFor == PVPSystemState.CheckAttackFall) Core.GetSystem<PVPSystem>()!.CheckAttackFall();
        // Nobody answers any more when the connection is gone.
        yield return Wait.Until(static () => !User.WebSocketManager.IsConnected);
        Dialogs.OpenDialog1Button("提醒", "和對手的連線中斷了，這場比試到此為止。", Battle.GiveUp);
        while (true) yield return null;
    }
}
