using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the end of the battle and reports the result to the server.</summary>
/// <param name="isGivenUp">True if the player has left the battle. Then the animations are skipped.</param>
public sealed class GameOverBattleState(bool isGivenUp = false) : IBattleState("遊戲結束")
{
    /// <summary>Minimum time for which the winners are shown, in seconds. A tap ends this time early.</summary>
    const float Pause = 2.4f;

    /// <summary>Seconds after which the camera has reached the winners, and the word "victory" appears.</summary>
    const float Arrival = 0.7f;

    const float LeapTime = 0.4f, LeapHeight = 0.5f, TurnTime = 0.3f;

    /// <summary>Additional distance from which the other winners leap to the first one after a cut, as a fraction of their distance.</summary>
    const float Farther = 0.7f;

    /// <summary>How far two winners turn toward each other instead of the camera, as a fraction (0 to 1).</summary>
    const float Inward = 0.2f;

    /// <summary>Factor for the distance of the camera while it approaches the winners slowly.</summary>
    const float Nearer = 0.94f;

    static GameManager Game => GameManager.GetInstance()!;

    protected override IEnumerator Play()
    {
        Battle.DropQuestion();
        Game.ReportResult(Battle.IsVictory);
        // Pause the music while the player sees the defeat of the last enemy.
        if (!isGivenUp) AudioController.Instance?.PauseBGM(isFade: true);
        Core.GetSystem<ActionLineSystem>()!.OnGameOver();
        Core.GetUI<ManualControlUI>()!.Hide(false);
        var isFallSeen = Impact.IsStrongHitShown;
        if (!isGivenUp) yield return Watch(static () => Impact.IsStrongHitShown);
        Impact.End();
        Core.GetSystem<BattleCameraSystem>()!.StopAllAutoMovement();
        Lessons?.OnWaveEnd();
        if (!isGivenUp)
        {
            // Use a separate routine, so that an error in an animation does not keep the player from seeing the result.
            var scene = Battle.StartRoutine(Battle.IsVictory ? Cheer(isFallSeen) : Lament());
            yield return Wait.Until(() => !scene.IsRunning);
        }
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

    /// <summary>Shows the winners. Units that were defeated together with the last enemy are not among them.</summary>
    IEnumerator Cheer(bool isFallSeen)
    {
        var (winners, camera) = (Fight.Characters.SabrelAliveList, Core.GetSystem<BattleCameraSystem>()!);
        if (winners.Count > 0) Join(winners, camera, isFallSeen);
        yield return Wait.Seconds(Arrival);
        Core.GetUI<EndUI>()!.Announce();
        camera.MoveTo(camera.Goal with { Distance = camera.Goal.Distance * Nearer }, Pause * 2);
        yield return Watch(winners.Select(static unit => unit.Appearance.Movement?.GetAnimatorStateLength("Victory") ?? 0).Append(Pause).Max() - Arrival);
    }

    /// <summary>Lets the winners leap together and turn to the camera.</summary>
    static void Join(List<Character> winners, BattleCameraSystem camera, bool isFallSeen)
    {
        var first = Fight.Rules.roundAction.LastFighter(Faction.Sabrel) ?? winners[0];
        var places = GroupPicture.Gather(winners, first, camera.Ahead);
        camera.StartVictoryMovement(places, isCut: isFallSeen);
        // Hide the damage number of the last enemy, because this enemy is no longer visible.
        if (isFallSeen) Core.GetUI<DamageTextUI>()!.Hide(false);
        Character[] row = [.. places.Keys];
        var player = camera.Goal.Position;
        foreach (var (i, unit) in row.Index())
        {
            var friend = VictoryBehavior.GetPartner(i, row.Length) is { } place ? row[place] : null;
            var toFriend = friend is null || unit == first ? Vector3.Zero : Tools.GetDirectionHorizon(places[unit], places[friend]);
            unit.Appearance.States.Clear();
            unit.model?.Transform.TurnTo(Angles.Looking(Tools.GetDirectionHorizon(places[unit], player) + toFriend * Inward), isFallSeen ? 0 : TurnTime);
            if (isFallSeen) unit.model?.Transform.Position = places[unit] + (places[unit] - places[first]) * Farther;
            Battle.StartRoutine(Leap(row, i, places[unit]));
        }
    }

    static IEnumerator Leap(Character[] row, int index, Vector3 place)
    {
        if (row[index].model is not { } model) yield break;
        var start = model.Transform.Position;
        if (start != place) model.SetTrigger("CloseJump01_02", LeapTime);
        for (var time = 0f; time < LeapTime && start != place; time += Clock.Delta)
        {
            model.Transform.Position = PredictivePath.Parabola(start, place, LeapHeight, time / LeapTime);
            yield return null;
        }
        model.Transform.Position = place;
        Rejoice(row, index);
    }

    /// <summary>Plays the victory animation at a slightly different speed for each unit, so that they do not move in step.</summary>
    static void Rejoice(Character[] row, int index)
    {
        var unit = row[index];
        if (unit.model is not { } model) return;
        model.SetTrigger("Victory", (unit.Appearance.Movement?.GetAnimatorStateLength("Victory") ?? 0) * Chance.Between(0.86f, 1));
        model.CharacterGameObject.Get<ProceduralAnimation>()?.Enabled = false;
        model.CharacterGameObject.Add<VictoryBehavior>().Begin([.. row.Select(static other => other.model)], index, Core.GetSystem<BattleCameraSystem>()!.MainCamera);
    }

    IEnumerator Lament()
    {
        foreach (var foe in Fight.Characters.EnemyAliveList) Rejoice([foe], 0);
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
