using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The turn ends: what acts then has acted, and what lasts for turns has grown older.</summary>
public sealed class RoundOverState() : IBattleState("回合結束計算")
{
    protected override IEnumerator Play()
    {
        Fight.EndTurn();
        Core.GetSystem<PVPSystem>()?.ApplyWeights();
        var acting = Fight.Rules.roundAction.roundOverUtilitys;
        if (Battle.IsDecided)
        {
            // The picture is still with the last who has fallen, and the winners have it behind them.
            acting = acting.FindAll(static effect => effect.character.IsDead);
            foreach (var unit in Fight.Characters.GetAllCharacter()) unit.Appearance.States.Clear();
        }
        Battle.RunUtilityActing(acting);
        Battle.RunDeadActing(Fight.Rules.roundAction.roundOverDeadCharacters);
        Battle.UpdateAllCharacterStatesEffect();
        Core.GetSystem<ActionLineSystem>()!.RoundOverEvent();
        yield break;
    }
}
