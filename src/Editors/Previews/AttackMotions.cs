/*
 * Turns an already calculated route into the animation names of one attack. Two weapon types
 * return early with their own lists; the others join a strike, an optional turn and a retreat. The
 * route, the targets and the height of the landing place decide the variants.
 */
using Kelto.BattleScene;

namespace Kelto.Editors;

/// <summary>Lists the animations of an attack in their order. They depend on the attacker's path, which must be calculated before.</summary>
static class AttackMotions
{
    public static IEnumerable<string> Of(Character unit)
    {
        var (route, targets, isHigh) = (unit.characterRoute!, unit.Fight.clickTargets, unit.Appearance.Movement!.highDetect(unit.FallPosition));
        if (unit.WeaponType == WeaponType.HorsePython) return ["CloseAtk01_01", "CloseAtk01_02"];
        if (unit.WeaponType == WeaponType.Throw)
        {
            var way = route.backwardRealPoint_Enemies[0][0];
            var isAway = ThrowWeapon.LeadsAwayFromTarget(way[ThrowWeaponRT.FindThrowPoint(way)], targets[0].Position, unit.FallPosition);
            var (thrown, leap) = isAway ? ("FarAtk01_02", "AtkFall01") : ("FarAtk01_03", "AtkFall02");
            return ["FarAtk01_00", "FarAtk01_01", thrown, ThrowWeapon.RunsToLanding(way) ? "CloseRun01_02" : leap + "_01", Landing(leap)];
        }

        var ways = (MeleeWeaponRT)route;
        // The first matching arm wins, so an approach on foot overrides the forward state.
        string[] strike = route.ForwardState switch
        {
            _ when ways.IsOnFoot => ["CloseRun01_01", "CloseRun01_02", "CloseAtk01_02"],
            RouteState_Forward.RouteDetect_ForwardJump => [.. Leap(route.forwardRealPoint_Enemies[0].Count), .. unit.WeaponType == WeaponType.Pole ? ["Aim01"] : (string[])[], "CloseAtk01_02"],
            RouteState_Forward.RouteDetect_ForwardPedalWall => ["CloseJump02_00", "CloseJump02_01", "CloseJump02_02", "CloseAtk02_01", "CloseAtk02_02", "CloseAtk02_03"],
            _ => ["CloseAtk03_01", "CloseAtk03_02"],
        };
        // Pole weapons skip the turn below, so further targets add nothing; landing behind the
        // target needs only the landing animation.
        if (unit.WeaponType == WeaponType.Pole)
            return PoleWeaponRT.IsBehindTarget(unit.Position, targets[0], unit.FallPosition) ? [.. strike, Landing("AtkFall03")]
                : [.. strike, .. Leave(ways.RetreatsOnFoot ? "AtkFall03" : "AtkFall02")];

        // Each target after the first adds four animations, then one closes the series: three
        // targets give 2 × 4 + 1 = 9.
        string[] turn = route.ForwardState switch
        {
            _ when targets.Count > 1 => [.. targets.Skip(1).SelectMany(static _ => (string[])["Move_01", "Move_04", "Move_05", "CloseAtk01_02"]), "CloseAtk01_03"],
            RouteState_Forward.RouteDetect_ForwardJump => ["CloseAtk01_03"],
            RouteState_Forward.RouteDetect_ForwardPedalWall => ["CloseAtk02_04"],
            _ when unit.WeaponType == WeaponType.Heavy && !targets[0].IsBoss => ["CloseAtk03_03", "CloseAtk03_04"],
            _ => [],
        };
        return [.. strike, .. turn, .. Leave(ways.RetreatsOnFoot ? "AtkFall03" : "AtkFall01")];

        string[] Leave(string leap) => [leap + "_01", Landing(leap)];

        // A high landing place turns "AtkFall01" into "2_AtkFall01_02", any other into
        // "1_AtkFall01_02".
        string Landing(string leap) => $"{(isHigh ? 2 : 1)}_{leap}_02";
    }

    /// <summary>
    /// The first hop is covered by the opening animation, so three hops give 1 + 2 × 3 + 1 = 8
    /// names, and one or none gives two.
    /// </summary>
    static IEnumerable<string> Leap(int hops)
    {
        yield return "CloseJump01_01";
        for (var i = 1; i < hops; i++)
            foreach (var state in (string[])["CloseJump01_02", "CloseJump01_03", "CloseJump01_04"]) yield return state;
        yield return "CloseAtk01_01";
    }
}
