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
        Core.GetUI<ManualControlUI>()!.Hide(false);
        var isFallSeen = Impact.IsGreat;
        if (!isGivenUp) yield return Watch(static () => Impact.IsGreat);
        Impact.End();
        Core.GetSystem<BattleCameraSystem>()!.StopAllAutoMovement();
        Lessons?.OnWaveEnd();
        if (!isGivenUp) yield return Battle.IsVictory ? Cheer(isFallSeen) : Lament();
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
    IEnumerator Cheer(bool isFallSeen)
    {
        var (winners, camera) = (Fight.Characters.SabrelAliveList, Core.GetSystem<BattleCameraSystem>()!);
        var places = Gather(winners, camera.Ahead);
        camera.StartVictoryMovement(unit => places[unit], isCut: isFallSeen);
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

    /// <summary>They stand side by side as for a picture, the middle in front, on the nearest ground that is free for all and open to the player.</summary>
    /// <param name="ahead">Where the player looks.</param>
    static Dictionary<Character, Vector3> Gather(List<Character> winners, Vector3 ahead)
    {
        const float apart = 1.35f, behind = 0.5f, open = 3, step = 0.75f, edge = 1.5f;
        var right = Vector3.Cross(Vector3.UnitY, ahead);
        var row = winners.OrderBy(unit => Vector3.Dot(unit.Position, right)).ToArray();
        var now = row.Aggregate(Vector3.Zero, static (sum, unit) => sum + unit.Position) / row.Length;
        var (reach, best, least) = (Fight.Radius - edge, Vector3.Zero, float.PositiveInfinity);
        Character[] leaving = [.. Fight.Characters.EnemyDictionary.Values.Where(static foe => foe.model?.CharacterGameObject != null)];
        for (var x = -reach; x <= reach; x += step)
            for (var z = -reach; z <= reach; z += step)
            {
                var middle = new Vector3(x, 0, z);
                var cost = Tools.GetDistanceHorizon(middle, now);
                for (var i = 0; i < row.Length && cost < least; i++)
                    for (var before = 0f; before <= open; before += 1)
                        if (!IsFree(PlaceIn(middle, i) - ahead * before, row[i].ColliderRadius)) cost += before == 0 ? 100 : 2;
                if (cost < least) (best, least) = (middle, cost);
            }
        return row.Index().ToDictionary(static one => one.Item, one => PlaceIn(best, one.Index));

        Vector3 PlaceIn(Vector3 middle, int index)
        {
            var aside = index - (row.Length - 1) / 2f;
            return middle + right * (aside * apart) + ahead * (MathF.Abs(aside) * behind);
        }

        // High grass hides them as well as a rock, and so do the foes who are just blowing away.
        bool IsFree(Vector3 place, float radius)
            => place.Length() < Fight.Radius && !Fight.Terrain.battleColliderList.Exists(piece => piece.IntersectCollider(new Circle(place, radius)))
            && !Array.Exists(leaving, foe => Tools.GetDistanceHorizon(foe.Position, place) < foe.ColliderRadius + radius);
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
