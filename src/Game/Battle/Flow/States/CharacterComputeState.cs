using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Calculates the whole attack at once. <see cref="CharacterActingState"/> shows it afterwards.</summary>
public sealed class CharacterComputeState() : IBattleState("角色行動計算")
{
    protected override IEnumerator Play()
    {
        Core.GetSystem<ActionLineSystem>()!.AttackedActionEvent();
        Fight.Attack();
        if (Battle.IsDecided) Core.GetUI<FunctionUI>()!.Hide(false);
        yield break;
    }
}
