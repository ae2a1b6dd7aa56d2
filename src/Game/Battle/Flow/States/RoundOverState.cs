using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The turn ends: what acts then has acted, and what lasts for turns has grown older.</summary>
public sealed class RoundOverState() : IBattleState("回合結束計算")
{
    protected override IEnumerator Play()
    {
        Fight.EndTurn();
        Core.GetSystem<PVPSystem>()?.ApplyWeights();
        Battle.RunUtilityActing(Fight.Rules.roundAction.roundOverUtilitys);
        Battle.RunDeadActing(Fight.Rules.roundAction.roundOverDeadCharacters);
        Battle.UpdateAllCharacterStatesEffect();
        Core.GetSystem<ActionLineSystem>()!.RoundOverEvent();
        yield break;
    }
}
