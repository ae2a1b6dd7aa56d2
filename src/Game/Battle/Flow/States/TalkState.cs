using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Shows the story before the battle. The player's units are still invisible, because they appear after the story. In a match between players, there is no
/// story, and the units of both players are invisible.
/// </summary>
public sealed class TalkState() : IBattleState("戰鬥開始前對話階段")
{
    protected override IEnumerator Play()
    {
        foreach (var unit in BattleStartState.AppearingUnits) unit.model?.EnabledRenderer(false);
        foreach (var plot in Fight.IsPVP ? [] : GameManager.GetInstance()!.battleData.GetBeforePlotIDs()) yield return Battle.ShowStory(plot);
        Battle.PlayBattleBGM();
    }
}
