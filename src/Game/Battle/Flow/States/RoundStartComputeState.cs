using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Gives the turn to the next unit and calculates the status effects that act at its start.</summary>
public sealed class RoundStartComputeState() : IBattleState("回合開始(系統計算)")
{
    protected override IEnumerator Play()
    {
        Fight.StartTurn();
        Core.GetSystem<BattleStatisticsSystem>()!.AddRound(1);
        var (line, camera) = (Core.GetSystem<ActionLineSystem>()!, Core.GetSystem<BattleCameraSystem>()!);
        camera.StartNextCharacterMovement();
        line.RoundStartComputeEvent(false);
        yield return Wait.Until(() => !line.IsMoving && !camera.IsCameraMoving);
    }
}
