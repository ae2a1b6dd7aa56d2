using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the end of the battle and reports the result to the server.</summary>
/// <param name="isGivenUp">True if the player has left the battle. Then the animations are skipped.</param>
public sealed class GameOverBattleState(bool isGivenUp = false) : IBattleState("遊戲結束")
{
    /// <summary>Minimum time for which the winners are shown, in seconds. A tap ends this time early.</summary>
    const float MinVictoryTime = 2.4f;

    /// <summary>Time until the camera has reached the winners and the word "victory" appears, in seconds.</summary>
    const float CameraTime = 0.7f;

    const float JumpTime = 0.4f, JumpHeight = 0.5f, TurnTime = 0.3f;

    /// <summary>
    /// The winners jump to their positions in a row. If the victory scene starts without a camera movement, they begin the jump farther away from the middle of
    /// the row. This is the additional distance, as a fraction of the distance between their position and the middle.
    /// </summary>
    const float AdditionalJumpDistance = 0.7f;

    /// <summary>
    /// In the victory scene, each winner turns a little from the camera toward the winner beside it. With 0, it would face the camera. With 1, it would look in
    /// the middle between the two.
    /// </summary>
    const float TurnToPartner = 0.2f;

    /// <summary>The camera slowly approaches the winners until its distance is this fraction of the initial distance.</summary>
    const float CameraApproach = 0.94f;

    static GameManager Game => GameManager.GetInstance()!;

    protected override IEnumerator Play()
    {
        Battle.CloseGiveUpDialog();
        Game.ReportResult(Battle.IsVictory);
        // Pause the music while the player sees the defeat of the last enemy.
        if (!isGivenUp) AudioController.Instance?.PauseBGM(isFade: true);
        Core.GetSystem<ActionLineSystem>()!.OnGameOver();
        Core.GetUI<ManualControlUI>()!.Hide(false);
        var isFallSeen = Impact.IsStrongHitShown;
        if (!isGivenUp) yield return WaitUnlessTapped(static () => Impact.IsStrongHitShown);
        Impact.End();
        Core.GetSystem<BattleCameraSystem>()!.StopAllAutoMovement();
        Tutorial?.OnWaveEnd();
        if (!isGivenUp)
        {
            // Use a separate routine, so that an error in an animation does not keep the player from seeing the result.
            var scene = Battle.StartRoutine(Battle.IsVictory ? ShowVictory(isFallSeen) : ShowDefeat());
            yield return Wait.Until(() => !scene.IsRunning);
        }
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = 1);
        if (!isGivenUp && Game.battleData.GetAfterPlotIDs() is { Count: > 0 } plots)
        {
            Core.GetUI<EndUI>()!.Hide(true);
            yield return ShowStories(plots);
        }
        Game.battleData.ClearPlot();
        Core.GetUI<EndUI>()!.Show(true);
        Game.battleData.isReturnExploreUI = Battle.IsVictory;
        Game.GameOverCallBack!(Battle.IsVictory);
    }

    /// <summary>Shows the winners. Units that were defeated together with the last enemy are not among them.</summary>
    /// <param name="isFallSeen">
    /// True if the camera has just shown the defeat of the last enemy from nearby. The victory scene then starts at once, without a camera movement.
    /// </param>
    IEnumerator ShowVictory(bool isFallSeen)
    {
        var (winners, camera) = (Fight.Characters.SabrelAliveList, Core.GetSystem<BattleCameraSystem>()!);
        if (winners.Count > 0) GatherWinners(winners, camera, isFallSeen);
        yield return Wait.Seconds(CameraTime);
        Core.GetUI<EndUI>()!.AnnounceVictory();
        camera.MoveTo(camera.Goal with { Distance = camera.Goal.Distance * CameraApproach }, MinVictoryTime * 2);
        yield return WaitUnlessTapped(winners.Select(static unit => unit.Appearance.Movement?.GetAnimatorStateLength("Victory") ?? 0).Append(MinVictoryTime).Max() - CameraTime);
    }

    /// <summary>Lets the winners jump to their positions in the victory scene and turn to the camera.</summary>
    static void GatherWinners(List<Character> winners, BattleCameraSystem camera, bool isFallSeen)
    {
        var first = Fight.Rules.roundAction.LastFighter(Faction.Sabrel) ?? winners[0];
        var positions = VictoryLineup.GetPositions(winners, first, camera.PlayerDirection);
        camera.StartVictoryMovement(positions, isCut: isFallSeen);
        // Hide the damage number of the last enemy, because this enemy is no longer visible.
        if (isFallSeen) Core.GetUI<DamageTextUI>()!.Hide(false);
        Character[] row = [.. positions.Keys];
        var player = camera.Goal.Position;
        foreach (var (i, unit) in row.Index())
        {
            var ally = VictoryBehavior.GetPartner(i, row.Length) is { } position ? row[position] : null;
            var toPartner = ally is null || unit == first ? Vector3.Zero : Tools.GetDirectionHorizon(positions[unit], positions[ally]);
            unit.Appearance.States.Clear();
            unit.model?.Transform.TurnTo(Angles.LookRotation(Tools.GetDirectionHorizon(positions[unit], player) + toPartner * TurnToPartner), isFallSeen ? 0 : TurnTime);
            if (isFallSeen) unit.model?.Transform.Position = positions[unit] + (positions[unit] - positions[first]) * AdditionalJumpDistance;
            Battle.StartRoutine(JumpToPosition(row, i, positions[unit]));
        }
    }

    static IEnumerator JumpToPosition(Character[] row, int index, Vector3 position)
    {
        if (row[index].model is not { } model) yield break;
        var start = model.Transform.Position;
        if (start != position) model.SetTrigger("CloseJump01_02", JumpTime);
        for (var time = 0f; time < JumpTime && start != position; time += Clock.Delta)
        {
            model.Transform.Position = PredictivePath.Parabola(start, position, JumpHeight, time / JumpTime);
            yield return null;
        }
        model.Transform.Position = position;
        PlayVictory(row, index);
    }

    /// <summary>Plays the victory animation at a slightly different speed for each unit, so that they do not move in step.</summary>
    static void PlayVictory(Character[] row, int index)
    {
        var unit = row[index];
        if (unit.model is not { } model) return;
        model.SetTrigger("Victory", (unit.Appearance.Movement?.GetAnimatorStateLength("Victory") ?? 0) * Chance.Between(0.86f, 1));
        model.CharacterGameObject.Get<ProceduralAnimation>()?.Enabled = false;
        model.CharacterGameObject.Add<VictoryBehavior>().Begin([.. row.Select(static other => other.model)], index, Core.GetSystem<BattleCameraSystem>()!.MainCamera);
    }

    IEnumerator ShowDefeat()
    {
        foreach (var enemy in Fight.Characters.EnemyAliveList) PlayVictory([enemy], 0);
        yield return WaitForCallback(Core.GetSystem<BattleCameraSystem>()!.StartBattleEndMovement);
        yield return WaitUnlessTapped(MinVictoryTime);
    }

    static IEnumerator ShowStories(List<int> plots)
    {
        AudioController.Instance?.RecordBGM();
        foreach (var plot in plots) yield return Battle.ShowStory(plot);
        AudioController.Instance?.PlayRecordBGM();
    }
}
