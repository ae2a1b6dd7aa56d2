using System.Collections;

namespace Kelto.BattleScene;

// This part of the class plays an ultimate: the unit gathers its strength, strikes, and returns to its position.
public abstract partial class IMovement
{
    /// <summary>During its ultimate, a unit with a throwing weapon stands at this distance from its target, in world units.</summary>
    const float ThrowingDistance = 1.8f;

    /// <summary>During its ultimate, a unit with a throwing weapon must be at least this far away from the nearest rock, in world units.</summary>
    const float RockClearance = 0.8f;

    /// <summary>After the ultimate, the unit jumps back to its position. This is the height of the jump, in world units.</summary>
    const float JumpBackHeight = 1.4f;

    /// <summary>
    /// After its ultimate, the unit jumps back to its position. This is the maximum length of the jump while a close-up shows it, in world units.
    /// </summary>
    const float CloseUpJumpLength = 0.8f;

    const float LandingSeconds = 0.25f;

    const string StrikeState = "Ultimate02", Done = "Ultimate03";

    static Vector3 TowardCamera => (-Camera!.MainCamera.Transform.Forward with { Y = 0 }).Normalized();

    public IEnumerator ChargeUp() => PlayState("Ultimate01");

    /// <summary>Starts the strike of the ultimate. The attacker stays where it is.</summary>
    /// <param name="strike">Animation state of the strike.</param>
    /// <returns>Time until the last hit, in seconds.</returns>
    public float BeginUltimateStrike(string strike)
    {
        if (firstClickEnemy.model is { } target) WeaponEffects.Warn(target);
        BeginStrike(firstAttackAction, strike);
        return Model.Animator?.GetAttackMotionBehaviour(strike)?.Main.GetDamageTextDelayTime() ?? 0;
    }

    /// <summary>
    /// Returns the position from which the unit strikes with its ultimate. It is beside the target, so that the player sees both units and the attacker's face.
    /// Some units run past the target during their ultimate: they start between the target and the camera.
    /// </summary>
    /// <param name="ahead">Horizontal direction in which the camera looks.</param>
    public Vector3 FindUltimatePosition(Vector3 ahead)
    {
        const float far = 4, beside = 0.1f, before = 2.5f;
        var (target, nearer) = (firstClickEnemy, Owner.Appearance.RunsPastTarget ? before : beside);
        var aside = Vector3.Cross(Vector3.UnitY, ahead);
        if (Vector3.Dot(ModelPosition - target.Position, aside) < 0) aside = -aside;
        Vector3[] directions = [Vector3.Normalize(aside - ahead * nearer), Vector3.Normalize(-aside - ahead * nearer)];
        if (Owner.characterRoute is MeleeWeaponRT route)
            return directions.Select(direction => (Direction: direction, Position: route.FindStrikePosition(target.Position + direction * far, target)))
                .MaxBy(candidate => MathF.Round(Vector3.Dot(candidate.Direction, Tools.GetDirectionHorizon(target.Position, candidate.Position)), 1)).Position;
        var positions = Array.ConvertAll([.. directions, aside, -aside], direction => target.Position + direction * ThrowingDistance);
        var position = positions[Math.Max(0, Array.FindIndex(positions, IsOpen))];
        return position with { Y = Owner.Fight.Terrain.GetHeight(position) };

        // Returns whether the attacker can strike from this position: no other unit is there, and no rock is so near that it could hide the attacker.
        bool IsOpen(Vector3 position) => !Tools.PointIntersectBattleCollider(position, Owner.ColliderRadius + RockClearance, Owner.Fight.Terrain.PredictivePathBattleHDO)
            && Owner.Fight.Characters.StandingList.TrueForAll(unit => unit == Owner || Tools.GetDistanceHorizon(unit.Position, position) > unit.ColliderRadius + Owner.ColliderRadius);
    }

    /// <summary>Moves the unit to a position and starts the strike of the ultimate there.</summary>
    /// <returns>Time until the last hit, in seconds.</returns>
    public float BeginUltimate(Vector3 strikePosition)
    {
        // Some units run past the target during their ultimate, almost toward the camera. This is the angle between the direction of the run and the direction
        // to the camera, in degrees.
        const float past = 30;
        ModelPosition = strikePosition;
        Model.Transform.Rotation = Angles.LookRotation(Owner.Appearance.RunsPastTarget
            ? Vector3.Transform(TowardCamera, Angles.AroundAxis(Vector3.UnitY, past))
            : Tools.GetDirectionHorizon(strikePosition, firstClickEnemy.Position));
        if (Model.Animator?.GetMarkerTime(StrikeState, "pass") is { } pass) Start(StartleTargets(pass));
        return BeginUltimateStrike(StrikeState);
    }

    /// <summary>Lets the targets look startled after the attacker has run past them in its ultimate.</summary>
    /// <param name="pass">Time until the attacker has run past the targets, in seconds.</param>
    IEnumerator StartleTargets(float pass)
    {
        const float later = 0.1f;
        yield return Wait.Seconds(pass + later);
        foreach (var unit in firstAttackAction.damageActions.Where(static hit => !hit.isMiss).Select(static hit => hit.underer!).Distinct())
            if (unit.Faction != Owner.Faction) PlayForGround(unit, unit.Position, "Startled");
    }

    /// <summary>Plays the last animation of the ultimate. The unit turns toward the camera.</summary>
    public void Finish()
    {
        const float aside = 0.5f;
        Model.SetTrigger(Done);
        Start(TurnTo(Tools.GetDirectionHorizon(ModelPosition, firstClickEnemy.Position) * aside + TowardCamera, SlowTurnSeconds));
    }

    /// <summary>Lets the attacker jump back to its position after the ultimate.</summary>
    /// <param name="isCloseUp">True to show only the end of the jump, in a close-up.</param>
    public IEnumerator JumpBack(bool isCloseUp = false)
    {
        if (Owner.IsDead || Stay()) yield break;
        if (isCloseUp)
        {
            var offset = ModelPosition - Owner.Position;
            ModelPosition = Owner.Position + offset.Normalized() * MathF.Min(offset.Length(), CloseUpJumpLength);
            Model.Transform.Rotation = Angles.LookRotation(Tools.GetDirectionHorizon(Owner.Position, firstClickEnemy.Position));
            Camera?.CutToLanding(Owner, firstAttackAction.damageActions.Select(static hit => hit.underer!));
        }
        // Turn toward the target. If the target is defeated, turn toward the nearest enemy.
        var enemy = roundAction.attackActions is [{ underer: { IsDead: false } target }, ..] ? target
            : Owner.Fight.Characters.AliveList.Where(unit => unit.Faction != Owner.Faction).MinBy(unit => Tools.GetDistanceHorizon(unit.Position, Owner.Position));
        if (enemy is not null) Face(enemy.Position);
        var (start, seconds) = (ModelPosition, GetAnimatorStateLength("AtkFall01_01"));
        Model.SetTrigger("AtkFall01_01");
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            ModelPosition = PredictivePath.Parabola(start, Owner.Position, isCloseUp ? JumpBackHeight / 4 : JumpBackHeight, time / seconds);
            yield return null;
        }
        ModelPosition = Owner.Position;
        Model.SetTrigger(GetStateForGround(Owner.Position, "AtkFall01_02"));
        yield return Wait.Seconds(LandingSeconds);
        SetStandType(Owner, Owner.Position, false);
    }
}
