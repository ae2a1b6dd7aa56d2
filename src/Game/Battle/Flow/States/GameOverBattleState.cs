using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The battle is won or lost, and the server hears of it.</summary>
/// <param name="isGivenUp">The player did not want to see the end.</param>
public sealed class GameOverBattleState(bool isGivenUp = false) : IBattleState("遊戲結束")
{
    /// <summary>The shortest time for which whoever has won is seen, unless the player taps.</summary>
    const float Pause = 2.4f;

    /// <summary>After so long the camera has come near, and the great word lands.</summary>
    const float Arrival = 0.7f;

    static GameManager Game => GameManager.GetInstance()!;

    protected override IEnumerator Play()
    {
        Battle.DropQuestion();
        Core.GetSystem<ActionLineSystem>()!.OnGameOver();
        Core.GetSystem<BattleCameraSystem>()!.StopAllAutoMovement();
        Core.GetUI<ManualControlUI>()!.Hide(false);
        Lessons?.OnWaveEnd();
        if (!isGivenUp) yield return Battle.IsVictory ? Cheer() : Lament();
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = 1);
        if (!isGivenUp && Game.battleData.GetAfterPlotIDs() is { Count: > 0 } plots)
        {
            Core.GetUI<EndUI>()!.Hide(true);
            yield return Tell(plots);
        }
        Game.battleData.ClearPlot();
        Core.GetUI<EndUI>()!.Show(true);
        Game.battleData.isReturnExploreUI = Battle.IsVictory;
        Game.GameOverCallBack!(Battle.IsVictory);
    }

    /// <summary>The winners turn to the player, and rejoice with her.</summary>
    IEnumerator Cheer()
    {
        var (winners, camera) = (Fight.Characters.SabrelAliveList, Core.GetSystem<BattleCameraSystem>()!);
        camera.StartVictoryMovement();
        var player = camera.Goal.Position;
        foreach (var unit in winners)
        {
            unit.Appearance.States.Clear();
            Rejoice(unit);
            unit.model?.Transform.TurnTo(Angles.Looking((player - unit.Position) with { Y = 0 }), 0.3f);
        }
        yield return Wait.Seconds(Arrival);
        Core.GetUI<EndUI>()!.Announce();
        yield return Watch(winners.Select(static unit => unit.Appearance.Movement?.GetAnimatorStateLength("Victory") ?? 0).Append(Pause).Max() - Arrival);
    }

    /// <summary>Each at her own pace, or they would hop like one.</summary>
    static void Rejoice(Character unit) => unit.model?.SetTrigger("Victory", (unit.Appearance.Movement?.GetAnimatorStateLength("Victory") ?? 0) * Chance.Between(0.86f, 1));

    IEnumerator Lament()
    {
        foreach (var foe in Fight.Characters.EnemyAliveList) Rejoice(foe);
        yield return Await(Core.GetSystem<BattleCameraSystem>()!.StartBattleEndMovement);
        yield return Watch(Pause);
    }

    static IEnumerator Tell(List<int> plots)
    {
        AudioController.Instance?.RecordBGM();
        foreach (var plot in plots) yield return Battle.Tell(plot);
        AudioController.Instance?.PlayRecordBGM();
    }
}
