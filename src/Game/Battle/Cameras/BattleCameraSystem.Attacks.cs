namespace Kelto.BattleScene;

// This part of the class moves the camera during an attack.
public sealed partial class BattleCameraSystem
{
    Pursuit? pursuit;

    /// <summary>
    /// Lets the camera jump to the attacker and follow it through the whole attack, always from the same side. The camera selects the side from which the
    /// companion's face is better visible than the enemy's.
    /// </summary>
    public void StartRouteForwardMovement()
    {
        if (Actor is not { } actor) return;
        var actions = fight.Rules.roundAction.attackActions;
        previousAngles = null;
        var isCritical = actions.Exists(static action => action.damageActions.Exists(static hit => hit.isCri));
        pursuit = CreatePursuit(actor, isCritical && views.critical.TryGetValue(actor.WeaponType, out var own) ? own : views.blow);
        obstacles.ShownUnits = [actor, .. pursuit.Targets, .. actions.SelectMany(static action => action.damageActions.Select(static hit => hit.underer).Append(action.attacker)).OfType<Character>()];
        JumpTo(GetPose(pursuit));
    }

    /// <summary>Lets the camera follow the attacker to its next target. Previous targets fade out if they hide one of these two units.</summary>
    public void StartNextTargetMovement(Character target)
    {
        if (pursuit is null) return;
        pursuit.Target = target;
        obstacles.ShownUnits?.ExceptWith(pursuit.Targets);
        obstacles.ShownUnits?.Add(target);
    }

    /// <summary>Moves the camera so that the place is visible where a unit will land after a knockback. Called before the unit arrives there.</summary>
    public void StartThrowMovement(Character unit, Vector3 position) => pursuit?.AddLandingPosition(Body.At(unit, position));

    /// <summary>Moves the camera so that the attacker's landing position is visible. Called before the attacker arrives there.</summary>
    public void StartRouteBackwardMovement()
    {
        const float jump = 0.8f;
        if (pursuit is { Unit: var actor }) pursuit.AddLandingPosition(Body.At(actor, actor.FallPosition) with { SpaceAbove = jump });
    }

    /// <summary>Shakes the camera after a hit. Does nothing if the player has switched off this effect.</summary>
    /// <param name="isCri">True for the stronger shake after a critical hit.</param>
    /// <param name="force">Strength of the shake; 1 for a normal hit.</param>
    public void StartCameraShake(bool isCri, float force)
    {
        if (ConfigTools.UserConfig is not { optionSetting.IsShakeEffect: false }) shake.Start(isCri, force);
    }

    /// <summary>
    /// Returns the position from which the attacker strikes or throws. With a spear or a thrown weapon, this position is on the attacker's path to its landing
    /// position. Otherwise, it is the end of the path to the target.
    /// </summary>
    static Vector3 GetStrikePosition(Character actor) => actor.characterRoute switch
    {
        PoleWeaponRT { backwardRealPoint_Enemies: [[[.., var strikePosition], ..], ..] } => strikePosition,
        ThrowWeaponRT { backwardRealPoint_Enemies: [[{ Count: > 0 } path, ..], ..] } => path[ThrowWeaponRT.FindThrowPoint(path)],
        MeleeWeaponRT { forwardRealPoint_Enemies: [[.., [.., var strikePosition]], ..] } => strikePosition,
        _ => actor.Position,
    };

    /// <summary>Selects the direction from which the attack is best visible. Returns the data with which the camera follows the attack.</summary>
    Pursuit CreatePursuit(Character actor, CameraView view)
    {
        var position = GetStrikePosition(actor);
        Character[] targets = [.. fight.clickTargets.Where(target => target != actor)];
        if (targets is not [var first, ..]) return new Pursuit(actor, targets, view, GetYaw(view, actor.Forward), IsTargetDistant: false);
        var reach = Vector3.Distance(position, first.Position);
        // If a thrown weapon flies very far, one view cannot show both units. The camera then follows only the attacker, and jumps to the target when the
        // projectile arrives.
        var isApart = !IsFastSpeed && actor is { WeaponType: WeaponType.Throw, IsUseUlt: false, IsBoss: false } && reach >= Duel.MaxPairDistance;
        var direction = Tools.GetDirectionHorizon(position, first.Position) * (actor.Faction == Faction.Sabrel ? 1 : -1);
        var attacker = Body.At(actor, position);
        Body[] bodies = isApart ? [attacker] : [attacker, .. targets.Select(Body.Of), Body.OfContact(attacker, Body.Of(first))];
        // The attacker can strike several targets, one after the other. Find the positions of attacker and target for the second and all later strikes, because
        // the camera must show both units each time.
        var otherPairs = targets.Skip(1).Zip((actor.characterRoute?.forwardRealPoint_Enemies ?? []).Skip(1), (target, path) => (Body.At(actor, path[^1][^1]), Body.Of(target)));
        (view, var yaw) = framing.FindFreeView(view, GetYaw(view, direction), currentYaw: Pose.Yaw, bodies,
            isApart ? null : [(attacker, Body.Of(first)), .. otherPairs], shapes: Framing.GetShapes(actor, position, targets));
        return new Pursuit(actor, targets, view, yaw, isApart) { StrikeDistance = reach };
    }

    void Follow(Pursuit pursuit)
    {
        // Speed factor. With a higher value, the camera follows the attacker more closely.
        const float speed = 3.3f;
        pursuit.Update();
        Approach(GetPose(pursuit), cameraData.AutoMovementSpeed * speed);
    }

    CameraPose GetPose(Pursuit pursuit) => framing.Fit(pursuit.View, pursuit.Yaw, pursuit.WantedBodies, lowered: 0.06f);

    /// <summary>
    /// Moves the camera at once if the attacker or its target would leave the screen. If the screen is too narrow for both units, the camera moves back.
    /// </summary>
    void KeepVisible(Pursuit pursuit)
    {
        const float edge = 0.88f;
        var pose = Pose;
        var (toCamera, slope) = (Quaternion.Conjugate(pose.Rotation), MathF.Tan(float.DegreesToRadians(pose.FieldOfView / 2)) * edge);
        var wide = slope * MainCamera.Aspect;
        // How far the units extend beyond each edge of the screen, in world units. The number is negative if they are completely inside.
        var (left, right, top, bottom) = (float.MinValue, float.MinValue, float.MinValue, float.MinValue);
        foreach (var body in pursuit.RequiredBodies)
            foreach (var point in (ReadOnlySpan<Vector3>)[body.Feet, body.Top])
            {
                var seen = Vector3.Transform(point - pose.Position, toCamera);
                (left, right) = (MathF.Max(left, body.Radius - seen.X - wide * seen.Z), MathF.Max(right, seen.X + body.Radius - wide * seen.Z));
                (bottom, top) = (MathF.Max(bottom, -seen.Y - slope * seen.Z), MathF.Max(top, seen.Y - slope * seen.Z));
            }
        var back = MathF.Max(0, MathF.Max((left + right) / (wide * 2), (bottom + top) / (slope * 2)));
        var offset = new Vector3(Aside(left, right, wide * back), Aside(bottom, top, slope * back), -back);
        if (offset != Vector3.Zero) MoveBy(Vector3.Transform(offset, pose.Rotation));

        static float Aside(float before, float behind, float room) => MathF.Max(behind - room, 0) - MathF.Max(before - room, 0);
    }
}
