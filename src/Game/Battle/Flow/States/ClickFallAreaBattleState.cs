using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player chooses where to land.</summary>
public sealed class ClickFallAreaBattleState() : IBattleState("點擊落地點")
{
    protected override IEnumerator Play()
    {
        var (actor, target) = (Fight.nowActionCharacter!, Fight.LastClickTarget!);
        Fight.LandAt(target.Position - Tools.GetDirectionHorizon(actor.Position, target.Position) * (actor.ColliderRadius + target.ColliderRadius));
        yield break;
    }
}
