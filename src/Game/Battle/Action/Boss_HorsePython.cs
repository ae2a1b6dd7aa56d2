using System.Collections;

namespace Kelto.BattleScene;

/// <summary>It turns to its target and strikes from where it stands.</summary>
public sealed class Boss_HorsePython(Character owner) : IMovement(owner)
{
    protected override IEnumerator Act()
    {
        yield return TurnTo(firstClickEnemy.Position - Place, 0.3f);
        yield return Pose("CloseAtk01_01");
        yield return Strike(firstAttackAction, "CloseAtk01_02");
    }
}
