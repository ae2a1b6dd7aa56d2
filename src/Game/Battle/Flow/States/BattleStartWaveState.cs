using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Prepares the next wave. If the wave is in the same arena, the player sees its enemies appear. Otherwise, the screen is black while the arena changes.
/// </summary>
public sealed class BattleStartWaveState() : OpeningState("準備下一波(含開場演出)")
{
    /// <summary>Maximum time to wait until the defeated enemies have disappeared, in seconds.</summary>
    const float MaxDefeatTime = 3;

    protected override IEnumerator Play()
    {
        Tutorial?.OnWaveEnd();
        Core.GetUI<ManualControlUI>()!.Hide(false);
        Core.GetSystem<BattleCameraSystem>()!.StartBattleEndMovement(null);
        yield return new BattleBuilder(Battle).IsNextWaveInSameArena ? StartInSameArena() : ChangeArena();
        if (Battle.battleSceneData is null) yield break;
        yield return OpenWave();
        Tutorial?.OnEnterWave();
    }

    /// <summary>Shows how the next enemies appear in the same arena, while the player's units jump back to their start positions.</summary>
    IEnumerator StartInSameArena()
    {
        var (end, team) = (Clock.Time + MaxDefeatTime, Fight.Characters.SabrelAliveList);
        yield return WaitUnlessTapped(() => Clock.Time < end && Fight.Characters.EnemyDictionary.Values.Any(static enemy => enemy.Appearance.SceneObject is { ActiveSelf: true }));
        Core.GetUI<ActionLineUI>()!.CloseNowActionUI();
        var positions = team.ConvertAll(static unit => unit.model!.Transform.Position);
        yield return Battle.WaitFor(new BattleBuilder(Battle).BuildNextWave());
        if (Battle.battleSceneData is null) yield break;
        foreach (var (unit, position) in team.Zip(positions))
        {
            unit.model!.Transform.Position = position;
            Battle.StartRoutine(unit.Appearance.Movement!.JumpBack());
        }
        yield return Battle.Enter(Fight.Characters.EnemyAliveList);
    }

    IEnumerator ChangeArena()
    {
        var cover = Core.GetUI<StartUI>()!;
        yield return WaitForCallback(cover.FadeOut);
        Core.GetUI<ActionLineUI>()!.CloseNowActionUI();
        yield return Battle.WaitFor(new BattleBuilder(Battle).BuildNextWave());
        if (Battle.battleSceneData is null) yield break;
        Core.GetSystem<BattleCameraSystem>()!.BattleStartMovement(60);
        cover.FadeIn(null);
    }
}
