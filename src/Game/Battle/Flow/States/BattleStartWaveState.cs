using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The foes of a wave have fallen, and the next ones come: before the player's eyes, or in the dark if they wait elsewhere.</summary>
public sealed class BattleStartWaveState() : OpeningState("準備下一波(含開場演出)")
{
    /// <summary>By then nothing is left of those who have fallen.</summary>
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

    /// <summary>The player's units leap back to their places while the foes come.</summary>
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
