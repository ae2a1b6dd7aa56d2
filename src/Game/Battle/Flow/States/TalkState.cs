using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The story before the battle. The foes are there already.</summary>
public sealed class TalkState() : IBattleState("戰鬥開始前對話階段")
{
    protected override IEnumerator Play()
    {
        foreach (var unit in Fight.Characters.SabrelAliveList) unit.model?.EnabledRenderer(false);
        foreach (var plot in GameManager.GetInstance()!.battleData.GetBeforePlotIDs()) yield return Battle.Tell(plot);
        Battle.PlayBattleBGM();
    }
}
