using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The foes of a wave have fallen. In the dark the next ones come, perhaps elsewhere.</summary>
public sealed class BattleStartWaveState() : IBattleState("準備下一波(含開場演出)")
{
    protected override IEnumerator Play()
    {
        var (cover, camera) = (Core.GetUI<StartUI>()!, Core.GetSystem<BattleCameraSystem>()!);
        camera.StartBattleEndMovement(null);
        yield return Seen(cover.FadeOut);
        var work = Battle.BuildNextWave();
        yield return Wait.Until(() => work.IsCompleted);
        work.GetAwaiter().GetResult();
        camera.BattleStartMovement(60);
        yield return Seen(cover.FadeIn);
        yield return Battle.OpenWave();
    }

    static IEnumerator Seen(Action<Action?> fade)
    {
        var isOver = false;
        fade(() => isOver = true);
        yield return Wait.Until(() => isOver);
    }
}
