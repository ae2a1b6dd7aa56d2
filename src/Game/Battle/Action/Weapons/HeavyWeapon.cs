using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Great sword and hammer: attacks like the sword, but can knock the target back and then follows it a little.</summary>
public sealed class HeavyWeapon(Character owner, HeavyWeaponConfig config) : ShortWeapon(owner, config.weaponSpeedConfig)
{
    protected override Ease RunUp => Ease.InQuad;

    /// <summary>Closes in with a wide swing. If the target is knocked back, a strike from above follows.</summary>
    protected override IEnumerator WithAStep()
    {
        yield return Pose("CloseAtk03_01");
        yield return AcupointHandle(firstAttackAction);
        var isKnockedBack = firstAttackAction.moveBackAction is not null;
        const string swing = "CloseAtk03_02", blow = "CloseAtk03_03";
        yield return StrikeOnTheRun(firstAttackAction, swing, Way[0], TimeFor(Way[0], Speeds.closeRangeSpeed), isLast: !isKnockedBack);
        yield return Wait.Seconds(GetAnimatorStateLength(swing) - BlowOf(swing));
        if (isKnockedBack)
        {
            yield return Strike(firstAttackAction, blow);
            yield return GoOn("CloseAtk03_04");
        }
        else yield return GoOn("");
    }

    protected override IEnumerator GoOn(string turn)
    {
        if (firstAttackAction.moveBackAction is not null)
        {
            var (tuning, way) = (config.attackMoveConfig, Tools.GetDirectionHorizon(Place, firstClickEnemy.Position));
            var (forward, seconds) = Route.ForwardState switch
            {
                RouteState_Forward.RouteDetect_ForwardJump => (tuning.generalAttackMoveForward, tuning.generalAttackMoveTime),
                RouteState_Forward.RouteDetect_ForwardPedalWall => (tuning.pedalWallAttackMoveFoward, tuning.pedalWallAttackMoveTime),
                _ => (tuning.closeRangeAttackMoveForward, tuning.closeRangeAttackMoveTime),
            };
            // Do not step over an edge.
            if (Owner.Fight.Terrain.GetHeight(Place + way * forward).IsNear(Place.Y)) yield return MoveTo(Place + way * forward, seconds);
        }
        yield return base.GoOn(turn);
    }
}
