using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Prepares the next wave. If it is in the same arena, the player sees the enemies arrive. Otherwise, the screen is black during the change of arenas.
/// </summary>
public sealed class BattleStartWaveState() : OpeningState("準備下一波(含開場演出)")
{
    /// <summary>Longest time to wait until the defeated enemies have disappeared, in seconds.</summary>
    const float LongestFarewell = 3;

    protected override IEnumerator Play()
    {
        Lessons?.OnWaveEnd();
        Core.GetUI<ManualControlUI>()!.Hide(false);
        Core.GetSystem<BattleCameraSystem>()!.StartBattleEndMovement(null);
        yield return new BattleBuilder(Battle).IsNextWaveHere ? Meet() : Travel();
        if (Battle.battleSceneData is null) yield break;
        yield return OpenWave();
        Lessons?.OnEnterWave();
    }

    /// <summary>Lets the player's units leap back to their positions while the next enemies appear.</summary>
    IEnumerator Meet()
    {
        var (end, team) = (Clock.Time + LongestFarewell, Fight.Characters.SabrelAliveList);
        yield return Watch(() => Clock.Time < end && Fight.Characters.EnemyDictionary.Values.Any(static foe => foe.Appearance.SceneObject is { ActiveSelf: true }));
        Core.GetUI<ActionLineUI>()!.CloseNowActionUI();
        var places = team.ConvertAll(static unit => unit.model!.Transform.Position);
        yield return Battle.Need(new BattleBuilder(Battle).BuildNextWave());
        if (Battle.battleSceneData is null) yield break;
        foreach (var (unit, place) in team.Zip(places))
        {
            unit.model!.Transform.Position = place;
            Battle.StartRoutine(unit.Appearance.Movement!.LeapHome());
        }
        yield return Battle.Enter(Fight.Characters.EnemyAliveList);
    }

    IEnumerator Travel()
    {
        var cover = Core.GetUI<StartUI>()!;
        yield return Await(cover.FadeOut);
        Core.GetUI<ActionLineUI>()!.CloseNowActionUI();
        yield return Battle.Need(new BattleBuilder(Battle).BuildNextWave());
        if (Battle.battleSceneData is null) yield break;
        Core.GetSystem<BattleCameraSystem>()!.BattleStartMovement(60);
        cover.FadeIn(null);
    }
}
