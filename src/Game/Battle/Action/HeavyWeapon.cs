using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The great sword and the hammer: as with a sword, but so much iron takes her along, and the target with it.</summary>
public sealed class HeavyWeapon(Character owner, HeavyWeaponConfig config) : ShortWeapon(owner, config.weaponSpeedConfig)
{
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
            // Not over an edge.
            if (Owner.Fight.Terrain.GetHeight(Place + way * forward).IsNear(Place.Y)) yield return MoveTo(Place + way * forward, seconds);
        }
        yield return base.GoOn(turn);
    }
}
