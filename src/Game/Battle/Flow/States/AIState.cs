using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The computer chooses.</summary>
public sealed class AIState() : IBattleState("進入 AI 程序")
{
    /// <summary>As long one sees on whom it will fall.</summary>
    const float Aiming = 0.3f;

    protected override IEnumerator Play()
    {
        Core.GetSystem<AISystem>()!.Choose(Fight);
        if (Fight.LastClickTarget is { } target) Aim(Fight.nowActionCharacter!, target);
        else Fight.Standby();
        yield return Wait.Seconds(Aiming);
    }

    static void Aim(Character actor, Character target)
    {
        Core.GetSystem<ActionLineSystem>()!.OnTargetClickedEvent(target);
        Core.GetSystem<BattleCameraSystem>()!.StartAimMovement();
        if (actor != target && !actor.IsBoss) actor.model?.Transform.TurnTo(Angles.Looking(Tools.GetDirectionHorizon(actor.Position, target.Position)), Aiming);
    }
}
