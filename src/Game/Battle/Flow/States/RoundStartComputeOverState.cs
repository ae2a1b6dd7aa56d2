/*
 * Plays back the start-of-turn results already held in roundAction, then waits for summons and any
 * tutorial lesson.
 */
using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the status effects that act at the start of the turn.</summary>
public sealed class RoundStartComputeOverState() : IBattleState("回合開始(計算結束分配結果)")
{
    protected override IEnumerator Play()
    {
        var roundAction = Fight.Rules.roundAction;
        Battle.RunUtilityActing(roundAction.roundStartUtilitys);
        Battle.RunDeadActing(roundAction.roundStartDeadCharacters);
        Battle.UpdateAllCharacterStatesEffect();
        yield return Battle.ShowSummons();
        yield return WaitForCallback(Tutorial is { } lessons ? lessons.OnRoundStart : null);
        // Comes after both waits, so readiness is reported only once they are over; without a
        // PVPSystem it is skipped.
        Core.GetSystem<PVPSystem>()?.CheckIamReady();
    }
}
