/*
 * Keeps the choice open in a loop that never ends by itself, so the state must be ended from
 * outside; ExitState then takes back the button, range and preview.
 */
using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows all units that the ultimate will hit. The player confirms it with a button, or selects another target.</summary>
public sealed class UltimateSkillCheckState() : IBattleState("必殺技確認")
{
    protected override IEnumerator Play()
    {
        var (actor, target) = (Fight.nowActionCharacter!, Fight.LastClickTarget!);
        Core.GetUI<FunctionUI>()!.SetUltimateCheckButtonActive(true);
        // Needs at least three range values and uses the third, so 1, 2, 5 passes 5 to ShowRange;
        // other ultimates get only the hit preview.
        if (actor.UltimateSkill is { Range: UtilityRange.Circle, RangeData: [_, _, var length, ..] })
            Core.GetSystem<ClickFallSystem>()!.ShowRange(target.Position, length);
        Battle.PreviewHits(Fight.Rules.FindUltimateTargets());
        while (true)
        {
            if (IsCancelled || Battle.IsComputerTurn) Battle.CancelRoundAction();
            else if (Hits.First(Input.Pointer) is null) Core.GetSystem<ActionLineSystem>()!.ShowTargetAgain();
            yield return null;
        }
    }

    public override void ExitState()
    {
        base.ExitState();
        Core.GetUI<FunctionUI>()!.SetUltimateCheckButtonActive(false);
        Core.GetSystem<ClickFallSystem>()!.CloseFallProjector();
        Battle.PreviewHits([]);
    }
}
