using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Ends the turn: calculates the status effects that act at the end of a turn, and shows them.</summary>
public sealed class RoundOverState() : IBattleState("回合結束計算")
{
    protected override IEnumerator Play()
    {
        Fight.EndTurn();
        Core.GetSystem<PVPSystem>()?.ApplyWeights();
        var acting = Fight.Rules.roundAction.roundOverUtilitys;
        if (Battle.IsDecided)
        {
            // Show only the status effects of defeated units. After the last hit, the camera still shows the defeated unit, and the player would not see the
            // other units.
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
