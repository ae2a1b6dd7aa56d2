using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The computer chooses.</summary>
public sealed class AIState() : IBattleState("進入 AI 程序")
{
    protected override IEnumerator Play()
    {
        Core.GetSystem<AISystem>()!.Choose(Fight);
        if (Fight.LastClickTarget is { } target) Core.GetSystem<ActionLineSystem>()!.OnTargetClickedEvent(target);
        if (Fight.clickTargets.Count == 0) Fight.Standby();
        yield return Wait.Seconds(0.4f);
    }
}
