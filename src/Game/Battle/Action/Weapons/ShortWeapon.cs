using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The sword: by leaps, over a wall or with a quick step to the target, one clean blow, and away again.</summary>
public class ShortWeapon(Character owner, WeaponSpeedConfig speeds) : MeleeWeapon(owner, speeds)
{
    protected override IEnumerator Act()
    {
        Face(firstClickEnemy.Position);
        yield return Route.ForwardState switch
        {
            RouteState_Forward.RouteDetect_ForwardJump => ByLeaps(),
            RouteState_Forward.RouteDetect_ForwardPedalWall => OverTheWall(),
            _ => WithAStep(),
        };
        yield return IsAnswered ? CounterBackward() : GeneralBackward();
    }

    IEnumerator ByLeaps()
    {
        yield return GeneralForward(Landing);
        if (IsIntercepted) yield break;
        yield return AcupointHandle(firstAttackAction);
        yield return Land(firstAttackAction, Way[^1][^1]);
        yield return GoOn("CloseAtk01_03");
    }

    IEnumerator OverTheWall()
    {
        yield return PedalWallForward();
        if (IsIntercepted) yield break;
        yield return AcupointHandle(firstAttackAction);
        yield return StrikeOnTheRun(firstAttackAction, "CloseAtk02_03", Way[^1], BlowOf("CloseAtk02_03"));
        yield return Wait.Seconds(GetAnimatorStateLength("CloseAtk02_03") - BlowOf("CloseAtk02_03"));
        yield return GoOn("CloseAtk02_04");
    }

    protected virtual IEnumerator WithAStep()
    {
        yield return Pose("CloseAtk03_01");
        yield return AcupointHandle(firstAttackAction);
        yield return StrikeOnTheRun(firstAttackAction, "CloseAtk03_02", Way[0], TimeFor(Way[0], Speeds.closeRangeSpeed));
        yield return Wait.Seconds(GetAnimatorStateLength("CloseAtk03_02") - BlowOf("CloseAtk03_02"));
        yield return GoOn("");
    }

    /// <summary>When her feet touch the ground in a strike that begins in the air.</summary>
    protected float Landing => Model.Animator?.TimeOf("CloseAtk01_02", "land") ?? 0;

    /// <summary>Comes down before a target, and strikes.</summary>
    protected IEnumerator Land(AttackAction action, Vector3 footing)
    {
        Start(MoveTo(footing, Landing));
        yield return Strike(action, "CloseAtk01_02");
    }

    /// <summary>What follows the first blow: she turns to leave, unless that was answered.</summary>
    /// <param name="turn">The state in which she turns.</param>
    protected virtual IEnumerator GoOn(string turn)
    {
        if (!IsAnswered && turn != "") yield return TurnAway(turn);
    }
}
