using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Attacks with a great sword or a hammer. They are similar to the attacks with a sword, but can knock the target back. The attacker then follows the target
/// for a short distance.
/// </summary>
public sealed class HeavyWeapon(Character owner, HeavyWeaponConfig config) : ShortWeapon(owner, config.weaponSpeedConfig)
{
    protected override Ease RunEasing => Ease.InQuad;

    /// <summary>Attacks a near target with a wide swing. If the swing knocks the target back, a second strike from above follows.</summary>
    protected override IEnumerator StepAttack()
    {
        yield return PlayState("CloseAtk03_01");
        yield return AcupointHandle(firstAttackAction);
        var isKnockedBack = firstAttackAction.moveBackAction is not null;
        const string swing = "CloseAtk03_02", hitState = "CloseAtk03_03";
        yield return StrikeWhileMoving(firstAttackAction, swing, Path[0], GetDuration(Path[0], Speeds.closeRangeSpeed), isLast: !isKnockedBack);
        yield return Wait.Seconds(GetAnimatorStateLength(swing) - GetHitTime(swing));
        if (isKnockedBack)
        {
            yield return Strike(firstAttackAction, hitState);
            yield return ContinueAfterStrike("CloseAtk03_04");
        }
        else yield return ContinueAfterStrike("");
    }

    protected override IEnumerator ContinueAfterStrike(string turn)
    {
        if (firstAttackAction.moveBackAction is not null)
        {
            var (tuning, direction) = (config.attackMoveConfig, Tools.GetDirectionHorizon(ModelPosition, firstClickEnemy.Position));
            var (forward, seconds) = Route.ForwardState switch
            {
                RouteState_Forward.RouteDetect_ForwardJump => (tuning.generalAttackMoveForward, tuning.generalAttackMoveTime),
                RouteState_Forward.RouteDetect_ForwardPedalWall => (tuning.pedalWallAttackMoveFoward, tuning.pedalWallAttackMoveTime),
                _ => (tuning.closeRangeAttackMoveForward, tuning.closeRangeAttackMoveTime),
            };
            // Move forward only on level ground, so that the attacker does not step over an edge.
            if (Owner.Fight.Terrain.GetHeight(ModelPosition + direction * forward).IsNear(ModelPosition.Y)) yield return MoveTo(ModelPosition + direction * forward, seconds);
        }
        yield return base.ContinueAfterStrike(turn);
    }
}
