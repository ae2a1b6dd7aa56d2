namespace Kelto.BattleScene;

// How it goes along with an attack.
public sealed partial class BattleCameraSystem
{
    Pursuit? follow;

    /// <summary>
    /// The attack of whose turn it is begins, and all of it is one shot: it cuts to her, runs along beside her, and sees the blow and where she lands from the same side.
    /// That is the player's, turned so that one sees more of the companion's face than of the foe's.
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

    /// <summary>She goes on to another target. Whom she has struck before may be in the way.</summary>
    public void StartNextTargetMovement(Character target)
    {
        if (follow is not { } pursuit) return;
        pursuit.Target = target;
        clearing.Fighters?.ExceptWith(pursuit.Targets);
        clearing.Fighters?.Add(target);
    }

    /// <summary>A blow throws somebody. Where she comes down is seen before she is there.</summary>
    public void StartThrowMovement(Character thrown, Vector3 place) => follow?.LookAhead(Body.At(thrown, place));

    /// <summary>She leaves. Where she lands is seen before she is there.</summary>
    public void StartRouteBackwardMovement()
    {
        const float leap = 0.8f;
        if (follow is { Unit: var actor }) follow.LookAhead(Body.At(actor, actor.FallPosition) with { Signs = leap });
    }

    /// <summary>A blow shakes the picture, a critical one more, unless the player wants it to stand still.</summary>
    /// <param name="force">1 for a usual blow.</param>
    public void StartCameraShake(bool isCri, float force)
    {
        if (ConfigTools.UserConfig is not { optionSetting.IsShakeEffect: false }) shake.Start(isCri, force);
    }

    /// <summary>Where she is when her blow falls, or leaves her hand. With a spear, the way there ends before the rush to it.</summary>
    static Vector3 StrikingPlaceOf(Character actor) => actor.characterRoute switch
    {
        PoleWeaponRT { backwardRealPoint_Enemies: [[[.., var footing], ..], ..] } => footing,
        ThrowWeaponRT { backwardRealPoint_Enemies: [[{ Count: > 0 } way, ..], ..] } => way[ThrowWeaponRT.FindThrow(way)],
        MeleeWeaponRT { forwardRealPoint_Enemies: [[.., [.., var footing]], ..] } => footing,
        _ => actor.Position,
    };

    /// <summary>Finds the side from which one sees the blow best.</summary>
    Pursuit Pursue(Character actor, CameraView view)
    {
        var place = StrikingPlaceOf(actor);
        Character[] targets = [.. fight.clickTargets.Where(target => target != actor)];
        if (targets is not [var first, ..]) return new Pursuit(actor, targets, view, YawOf(view, actor.Forward), IsApart: false);
        var reach = Vector3.Distance(place, first.Position);
        // What she throws from afar is seen where it arrives.
        var isApart = !IsHurried && actor is { WeaponType: WeaponType.Throw, IsUseUlt: false, IsBoss: false } && reach >= Duel.FarthestPair;
        var direction = Tools.GetDirectionHorizon(place, first.Position) * (actor.Faction == Faction.Sabrel ? 1 : -1);
        var striker = Body.At(actor, place);
        Body[] bodies = isApart ? [striker] : [striker, .. targets.Select(Body.Of), Body.Contact(striker, Body.Of(first))];
        // From there she goes on to the others.
        var goingOn = targets.Skip(1).Zip((actor.characterRoute?.forwardRealPoint_Enemies ?? []).Skip(1), (target, way) => (Body.At(actor, way[^1][^1]), Body.Of(target)));
        (view, var yaw) = framing.LookPast(view, YawOf(view, direction), turnsFrom: Pose.Yaw, bodies,
            isApart ? null : [(striker, Body.Of(first)), .. goingOn], shapes: Framing.ShapesOf(actor, place, targets));
        return new Pursuit(actor, targets, view, yaw, isApart) { Reach = reach };
    }

    void Follow(Pursuit pursuit)
    {
        // Such a glide is as far behind as one that does this share of the way each second.
        const float pace = 3.3f;
        pursuit.Update();
        Approach(PoseOf(pursuit), cameraData.AutoMovementSpeed * pace);
    }

    CameraPose PoseOf(Pursuit pursuit) => framing.Fit(pursuit.View, pursuit.Yaw, pursuit.Wanted, lowered: 0.06f);

    /// <summary>
    /// Who acts never leaves the picture, however fast she is, nor does whom she strikes, wherever that throws her. Where one is far above the other, or
    /// right before it, it starts back.
    /// </summary>
    void Hold(Pursuit pursuit)
    {
        const float edge = 0.88f;
        var pose = Pose;
        var (toCamera, slope) = (Quaternion.Conjugate(pose.Rotation), MathF.Tan(float.DegreesToRadians(pose.FieldOfView / 2)) * edge);
        var wide = slope * MainCamera.Aspect;
        // How far they are beyond each edge.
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
