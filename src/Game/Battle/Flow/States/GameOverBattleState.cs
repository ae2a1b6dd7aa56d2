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

    const float LeapTime = 0.5f, LeapHeight = 1.3f, TurnTime = 0.3f;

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

    /// <summary>The winners leap together, turn to the player, and rejoice with her.</summary>
    IEnumerator Cheer()
    {
        var (winners, camera) = (Fight.Characters.SabrelAliveList, Core.GetSystem<BattleCameraSystem>()!);
        var places = Gather(winners);
        camera.StartVictoryMovement(unit => places[unit]);
        var player = camera.Goal.Position;
        foreach (var unit in winners)
        {
            unit.Appearance.States.Clear();
            unit.model?.Transform.TurnTo(Angles.Looking((player - places[unit]) with { Y = 0 }), TurnTime);
            Battle.StartRoutine(Join(unit, places[unit]));
        }
        yield return Wait.Seconds(Arrival);
        Core.GetUI<EndUI>()!.Announce();
        yield return Watch(winners.Select(static unit => unit.Appearance.Movement?.GetAnimatorStateLength("Victory") ?? 0).Append(Pause).Max() - Arrival);
    }

    /// <summary>Whoever stands far away comes near to the one round whom most are, as far as there is room and good ground.</summary>
    static Dictionary<Character, Vector3> Gather(List<Character> winners)
    {
        const float near = 1.5f, step = 0.3f, apart = 1.3f;
        var places = new Dictionary<Character, Vector3>();
        foreach (var unit in winners.OrderBy(unit => winners.Sum(other => Tools.GetDistanceHorizon(unit.Position, other.Position))))
        {
            places[unit] = unit.Position;
            if (places.Count == 1) continue;
            var middle = places.Values.First();
            var (way, distance) = (Tools.GetDirectionHorizon(middle, unit.Position), Tools.GetDistanceHorizon(middle, unit.Position));
            for (var left = near; left < distance && places[unit] == unit.Position; left += step)
                if ((middle + way * left) with { Y = 0 } is var place && Fight.Terrain.GetFavour(place) >= 0 && !Tools.PointIntersectBattleCollider(place, unit.ColliderRadius, Fight.Terrain.PredictivePathBattleHDO)
                    && winners.TrueForAll(other => other == unit || Tools.GetDistanceHorizon(places.GetValueOrDefault(other, other.Position), place) > apart)) places[unit] = place;
        }
        return places;
    }

    static IEnumerator Join(Character unit, Vector3 place)
    {
        if (unit.model is not { } model) yield break;
        var start = model.Transform.Position;
        if (start != place) model.SetTrigger("CloseJump01_02", LeapTime);
        for (var time = 0f; time < LeapTime && start != place; time += Clock.Delta)
        {
            model.Transform.Position = PredictivePath.Parabola(start, place, LeapHeight, time / LeapTime);
            yield return null;
        }
        model.Transform.Position = place;
        Rejoice(unit);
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
