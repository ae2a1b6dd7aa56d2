namespace Kelto.BattleScene;

// Camera movements during an attack.
public sealed partial class BattleCameraSystem
{
    Pursuit? follow;

    /// <summary>
    /// Cuts to the attacker and follows it through the whole attack, always from the same side.
    /// The camera selects the side from which the companion's face is more visible than the enemy's.
    /// </summary>
    public void StartRouteForwardMovement()
    {
        if (Actor is not { } actor) return;
        var actions = fight.Rules.roundAction.attackActions;
        beforeChoice = null;
        var isCritical = actions.Exists(static action => action.damageActions.Exists(static hit => hit.isCri));
        follow = Pursue(actor, isCritical && views.critical.TryGetValue(actor.WeaponType, out var own) ? own : views.blow);
        clearing.Fighters = [actor, .. follow.Targets, .. actions.SelectMany(static action => action.damageActions.Select(static hit => hit.underer).Append(action.attacker)).OfType<Character>()];
        JumpTo(PoseOf(follow));
    }

    /// <summary>Follows the attacker to its next target. Previous targets fade if they are in the way.</summary>
    public void StartNextTargetMovement(Character target)
    {
        if (follow is not { } pursuit) return;
        pursuit.Target = target;
        clearing.Fighters?.ExceptWith(pursuit.Targets);
        clearing.Fighters?.Add(target);
    }

    /// <summary>Shows the position at which a unit will land after a knockback, before the unit arrives there.</summary>
    public void StartThrowMovement(Character thrown, Vector3 place) => follow?.LookAhead(Body.At(thrown, place));

    /// <summary>Shows the attacker's landing position before the attacker arrives there.</summary>
    public void StartRouteBackwardMovement()
    {
        const float leap = 0.8f;
        if (follow is { Unit: var actor }) follow.LookAhead(Body.At(actor, actor.FallPosition) with { Signs = leap });
    }

    /// <summary>Shakes the camera after a hit, and more after a critical hit. Does nothing if the player has switched off this effect.</summary>
    /// <param name="force">Strength of the shake; 1 for a normal hit.</param>
    public void StartCameraShake(bool isCri, float force)
    {
        if (ConfigTools.UserConfig is not { optionSetting.IsShakeEffect: false }) shake.Start(isCri, force);
    }

    /// <summary>
    /// Returns the attacker's position when it strikes or throws. With a pole weapon, this position is on the path to the landing position, because the first
    /// path ends before the rush.
    /// </summary>
    static Vector3 StrikingPlaceOf(Character actor) => actor.characterRoute switch
    {
        PoleWeaponRT { backwardRealPoint_Enemies: [[[.., var footing], ..], ..] } => footing,
        ThrowWeaponRT { backwardRealPoint_Enemies: [[{ Count: > 0 } way, ..], ..] } => way[ThrowWeaponRT.FindThrowPoint(way)],
        MeleeWeaponRT { forwardRealPoint_Enemies: [[.., [.., var footing]], ..] } => footing,
        _ => actor.Position,
    };

    /// <summary>Selects the side from which the attack is most visible. Returns the data with which the camera follows the attack.</summary>
    Pursuit Pursue(Character actor, CameraView view)
    {
        var place = StrikingPlaceOf(actor);
        Character[] targets = [.. fight.clickTargets.Where(target => target != actor)];
        if (targets is not [var first, ..]) return new Pursuit(actor, targets, view, YawOf(view, actor.Forward), IsApart: false);
        var reach = Vector3.Distance(place, first.Position);
        // The target is too far away for one picture: follow only the attacker, and cut to the target when the projectile arrives.
        var isApart = !IsHurried && actor is { WeaponType: WeaponType.Throw, IsUseUlt: false, IsBoss: false } && reach >= Duel.FarthestPair;
        var direction = Tools.GetDirectionHorizon(place, first.Position) * (actor.Faction == Faction.Sabrel ? 1 : -1);
        var striker = Body.At(actor, place);
        Body[] bodies = isApart ? [striker] : [striker, .. targets.Select(Body.Of), Body.Contact(striker, Body.Of(first))];
        // The positions from which the attacker strikes its other targets, together with these targets.
        var goingOn = targets.Skip(1).Zip((actor.characterRoute?.forwardRealPoint_Enemies ?? []).Skip(1), (target, way) => (Body.At(actor, way[^1][^1]), Body.Of(target)));
        (view, var yaw) = framing.LookPast(view, YawOf(view, direction), turnsFrom: Pose.Yaw, bodies,
            isApart ? null : [(striker, Body.Of(first)), .. goingOn], shapes: Framing.ShapesOf(actor, place, targets));
        return new Pursuit(actor, targets, view, yaw, isApart) { Reach = reach };
    }

    void Follow(Pursuit pursuit)
    {
        // Speed factor. With a higher value, the camera follows the attacker more closely.
        const float pace = 3.3f;
        pursuit.Update();
        Approach(PoseOf(pursuit), cameraData.AutoMovementSpeed * pace);
    }

    CameraPose PoseOf(Pursuit pursuit) => framing.Fit(pursuit.View, pursuit.Yaw, pursuit.Wanted, lowered: 0.06f);

    /// <summary>
    /// Moves the camera at once if the attacker or its target would leave the picture. If the picture is too small for both, the camera moves back.
    /// </summary>
    void Hold(Pursuit pursuit)
    {
        const float edge = 0.88f;
        var pose = Pose;
        var (toCamera, slope) = (Quaternion.Conjugate(pose.Rotation), MathF.Tan(float.DegreesToRadians(pose.FieldOfView / 2)) * edge);
        var wide = slope * MainCamera.Aspect;
        // Distance by which the units extend beyond each edge of the picture, in world units. It is negative if they are inside.
        var (left, right, top, bottom) = (float.MinValue, float.MinValue, float.MinValue, float.MinValue);
        foreach (var body in pursuit.Kept)
            foreach (var point in (ReadOnlySpan<Vector3>)[body.Feet, body.Top])
            {
                var seen = Vector3.Transform(point - pose.Position, toCamera);
                (left, right) = (MathF.Max(left, body.Radius - seen.X - wide * seen.Z), MathF.Max(right, seen.X + body.Radius - wide * seen.Z));
                (bottom, top) = (MathF.Max(bottom, -seen.Y - slope * seen.Z), MathF.Max(top, seen.Y - slope * seen.Z));
            }
        var back = MathF.Max(0, MathF.Max((left + right) / (wide * 2), (bottom + top) / (slope * 2)));
        var way = new Vector3(Aside(left, right, wide * back), Aside(bottom, top, slope * back), -back);
        if (way != Vector3.Zero) Shift(Vector3.Transform(way, pose.Rotation));

        static float Aside(float before, float behind, float room) => MathF.Max(behind - room, 0) - MathF.Max(before - room, 0);
    }
}
