using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player's units come, and the first effects act.</summary>
public sealed class BattleStartState() : IBattleState("戰鬥開始(含開場演出)")
{
    protected override IEnumerator Play()
    {
        Core.GetSystem<BattleCameraSystem>()!.BattleStartMovement(60);
        yield return Wait.Seconds(0.7f);
        foreach (var unit in Fight.Characters.SabrelAliveList)
        {
            unit.model?.EnabledRenderer(true);
            unit.model?.PlayAnimation("Start");
        }
        yield return Wait.Seconds(1.5f);
        foreach (var unit in Fight.Characters.SabrelAliveList) unit.Movement?.SetStandType(unit, unit.Position, false);
        Fight.Open();
        yield return Battle.PlayGameTitle();
        Battle.RunUtilityActing(Fight.Rules.roundAction.roundStartUtilitys);
    }
}
