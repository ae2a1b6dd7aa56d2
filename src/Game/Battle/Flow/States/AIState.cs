using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The computer selects a target and a landing position for the current unit.</summary>
public sealed class AIState() : IBattleState("進入 AI 程序")
{
    /// <summary>Time for which the player sees the selected target before the attack begins, in seconds.</summary>
    const float TargetDisplayTime = 0.3f;

    protected override IEnumerator Play()
    {
        Core.GetSystem<AISystem>()!.SelectAction(Fight);
        // Hide the paths on the ground. They are only shown for attacks that the player selects.
        Core.GetSystem<PredictivePathRenderSystem>()!.DisableAllPredictiveLines();
        if (Fight.LastClickTarget is { } target) ShowTarget(Fight.nowActionCharacter!, target);
        else if (!Fight.IsPVP) Fight.Standby();
        yield return Wait.Seconds(TargetDisplayTime);
    }

    public override void ExitState()
    {
        base.ExitState();
        Battle.battleOutline.RemoveAllTarget();
    }

    static void ShowTarget(Character actor, Character target)
    {
        Battle.battleOutline.ChangeColorByFaction(FactionLimitation.Enemy);
        Battle.battleOutline.AddTarget(actor.Appearance.SceneObject, BattleOutLineType.Turn);
        Battle.battleOutline.AddTarget(target.Appearance.SceneObject, BattleOutLineType.ClickTarget);
        Core.GetSystem<ActionLineSystem>()!.OnTargetClickedEvent(target);
        Core.GetSystem<BattleCameraSystem>()!.StartAimMovement();
        if (actor != target && !actor.IsBoss)
            actor.model?.Transform.TurnTo(Angles.LookRotation(Tools.GetDirectionHorizon(actor.Position, target.Position)), TargetDisplayTime);
    }
}
