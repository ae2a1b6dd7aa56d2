using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The foes of a wave have fallen. In the dark the next ones come, perhaps elsewhere.</summary>
public sealed class BattleStartWaveState() : OpeningState("準備下一波(含開場演出)")
{
    protected override IEnumerator Play()
    {
        var (cover, camera) = (Core.GetUI<StartUI>()!, Core.GetSystem<BattleCameraSystem>()!);
        Lessons?.OnWaveEnd();
        Core.GetUI<ManualControlUI>()!.Hide(false);
        camera.StartBattleEndMovement(null);
        yield return Await(cover.FadeOut);
        Core.GetUI<ActionLineUI>()!.CloseNowActionUI();
        yield return Battle.Need(new BattleBuilder(Battle).BuildNextWave());
        if (Battle.battleSceneData is null) yield break;

        camera.BattleStartMovement(60);
        cover.FadeIn(null);
        yield return OpenWave();
        Lessons?.OnEnterWave();
    }
}
