using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The battle is won or lost, and the server hears of it.</summary>
public sealed class GameOverBattleState() : IBattleState("遊戲結束")
{
    protected override IEnumerator Play()
    {
        var game = GameManager.GetInstance()!;
        if (Battle.IsVictory)
            foreach (var unit in Fight.Characters.SabrelAliveList) unit.model?.PlayAnimation("Victory");
        yield return Wait.Seconds(2);
        GameTime.SetTimeScale(1);
        foreach (var plot in game.battleData.GetAfterPlotIDs()) yield return Battle.Tell(plot);
        game.battleData.ClearPlot();
        Core.GetUI<EndUI>()!.Show(false);
        game.GameOverCallBack!(Battle.IsVictory);
        // The last of the battle; the player leaves from the page that shows how it went.
        while (true) yield return null;
    }
}
