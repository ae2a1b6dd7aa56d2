using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The story before the battle; there is none before a match. The foes are there already, but for another player's.</summary>
public sealed class TalkState() : IBattleState("戰鬥開始前對話階段")
{
    protected override IEnumerator Play()
    {
        foreach (var unit in BattleStartState.Entrants) unit.model?.EnabledRenderer(false);
        foreach (var plot in Fight.IsPVP ? [] : GameManager.GetInstance()!.battleData.GetBeforePlotIDs()) yield return Battle.Tell(plot);
        Battle.PlayBattleBGM();
    }
}
