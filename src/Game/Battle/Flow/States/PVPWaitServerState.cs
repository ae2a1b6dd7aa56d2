using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Waits until the server has allowed the player's action, or sends that of the other player. Then <see cref="PVPSystem"/> starts the next state.</summary>
public sealed class PVPWaitServerState(PVPSystemState waitsFor) : IBattleState("等待對手與伺服器")
{
    public PVPSystemState WaitsFor => waitsFor;

    protected override IEnumerator Play()
    {
        if (waitsFor == PVPSystemState.CheckAttackFall) Core.GetSystem<PVPSystem>()!.SendAction();
        // Wait until the connection is lost. Then no result can arrive, and the match ends. Normally, <see cref="PVPSystem"/> starts the next state earlier.
        yield return Wait.Until(static () => !User.WebSocketManager.IsConnected);
        Dialogs.OpenDialog1Button("提醒", "和對手的連線中斷了，這場比試到此為止。", Battle.GiveUp);
        while (true) yield return null;
    }
}
