namespace Kelto.BattleScene;

// How it goes along with an attack, and what blows do to it.
public sealed partial class BattleCameraSystem
{
    const float ShakeStrength = 0.4f;
    const int Swings = 5;

    /// <summary>Beside how far it swings, so far it is thrown toward the blow.</summary>
    const float Kick = 2.5f;

    /// <summary>From nearby the same way looks longer.</summary>
    const float Near = 0.3f;

    /// <summary>Whom alone the picture is about; null while it shows everybody.</summary>
    HashSet<Character>? fighters;

    /// <summary>It is elsewhere than in the frame before.</summary>
    bool hasCut;

    Pursuit? follow;
    Vector3 swerve, lastPlace;
    float shake, shakeTime, shakeScale;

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
        fighters = [actor, .. follow.Targets, .. actions.SelectMany(static action => action.damageActions.Select(static hit => hit.underer).Append(action.attacker)).OfType<Character>()];
        JumpTo(PoseOf(follow));
    }

    /// <summary>A blow throws somebody. Where she comes down is seen before she is there.</summary>
    public void StartThrowMovement(Character thrown, Vector3 place) => LookAhead(Body.At(thrown, place));

    /// <summary>She leaves. Where she lands is seen before she is there.</summary>
    public void StartRouteBackwardMovement()
    {
        const float leap = 0.8f;
        if (follow is { Unit: var actor }) LookAhead(Body.At(actor, actor.FallPosition) with { Signs = leap });
    }

    /// <summary>Looks at somebody of whom the player wants to know more.</summary>
    /// <param name="side">Where in the picture she stands, beside what is told of her: -1 on the left, 1 on the right.</param>
    public void SetFollowedCharacter(Character character, int side)
    {
        const float aside = 2.2f;
        (follow, beforeChoice) = (null, null);
        var pose = Fit(new CameraView { distance = cameraData.AIFollowDistance }, bearing, [Body.Of(character)]);
        MoveTo(pose with { Center = pose.Center - Vector3.Transform(Vector3.UnitX, pose.Rotation) * (side * aside) }, ViewTime);
    }

    /// <summary>A blow shakes the picture, a critical one more, unless the player wants it to stand still.</summary>
    /// <param name="force">1 for a usual blow.</param>
    public void StartCameraShake(bool isCri, float force)
    {
        if (ConfigTools.UserConfig is { optionSetting.IsShakeEffect: false }) return;
        var tuning = ConfigTools.BattleRouteConfig.BattleCameraConfig;
        var (aside, up, seconds, scale) = isCri ? (tuning.CriLRshake, tuning.CriUDshake, tuning.CrishakeTime, tuning.CrishakeScale)
            : (tuning.LRshake, tuning.UDshake, tuning.shakeTime, tuning.shakeScale);
        // Blows that follow each other add up, but not without end.
        shakeScale = shake > 0 ? MathF.Min(shakeScale * scale, tuning.shakeScale * tuning.CrishakeScale) : 1;
        swerve = new Vector3(aside, up, 0) * (ShakeStrength * shakeScale * force);
        shake = shakeTime = seconds * Swings;
    }

    /// <summary>Cuts would be too short to be understood.</summary>
    static bool IsHurried => GameTime.CurrentTimeScaleRecord > 1;

    CameraView Usual => new() { raise = cameraData.AIFollowDepressionAngle * 0.75f, distance = cameraData.AIFollowDistance * 0.75f, fill = 0.76f };

    /// <summary>Where she is when her blow falls, or leaves her hand. With a spear, the way there ends before the rush to it.</summary>
    static Vector3 StrikingPlaceOf(Character actor) => actor.characterRoute switch
    {
        PoleWeaponRT { backwardRealPoint_Enemies: [[[.., var footing], ..], ..] } => footing,
        ThrowWeaponRT { backwardRealPoint_Enemies: [[{ Count: > 0 } leap, ..], ..] } => leap[leap.Count / 2],
        MeleeWeaponRT { forwardRealPoint_Enemies: [[.., [.., var footing]], ..] } => footing,
        _ => actor.Position,
    };

    /// <summary>Lets those fade who would hide the fighters, stand so right behind one of them that they seem to be a part of her, or be seen in part at the edge of the picture, and scenery before the fighters.</summary>
    void ClearTheWay()
    {
        const float leap = 1;
        (hasCut, lastPlace) = (Vector3.Distance(Shown.Position, lastPlace) > leap, Shown.Position);
        var view = isFieldSeen && closeUp is { } near ? near : Goal;
        var standing = fight.Characters.StandingList.FindAll(static unit => unit.model is { CharacterGameObject.IsDestroyed: false });
        var seen = standing.FindAll(unit => fighters?.Contains(unit) == true).ConvertAll(Body.Of);
        foreach (var unit in standing)
        {
            var shape = Body.Shape(unit);
            unit.model!.IsFaded = fighters?.Contains(unit) == false && (IsCut(view, shape, unit.model.IsFaded) || seen.Exists(body => Disturbs(shape, body)));
        }
        SeeThrough(view.Position, seen);
        SeeThrough(Shown.Position, seen);

        bool Disturbs(Body shape, Body fighter)
        {
            if (shape.Hides(view.Position, fighter.Chest) || shape.Hides(view.Position, fighter.Head)) return true;
            if (follow is null) return false;
            // In an attack one sees their feet, too, and what they have in their hands.
            var arm = Vector3.Cross(fighter.Feet - view.Position, Vector3.UnitY).Normalized() * (fighter.Radius * 0.7f);
            return shape.Hides(view.Position, fighter.Shins) || shape.Hides(view.Position, fighter.Shins + arm) || shape.Hides(view.Position, fighter.Shins - arm)
                || fighter.Hides(view.Position, shape.Chest);
        }
    }

    /// <summary>Lets scenery give way that stands before a part of somebody, and wholly what the eye is in or right at, unless somebody stands on it.</summary>
    void SeeThrough(Vector3 eye, List<Body> seen)
    {
        const float room = 1;
        var lens = new Cylinder(eye, room, room * 2);
        foreach (var piece in fight.Terrain.battleColliderList.Where(HeightDifferenceSystem.IsObstacle))
        {
            var isTouched = piece.IntersectCollider(lens) && !seen.Exists(body => piece.Contain2DPoint(body.Feet));
            if (isTouched || seen.Exists(body => Hides(piece, body))) piece.Object.GetOrAdd<Veil>().GiveWay(isGone: isTouched || fight.IsGameOver, hasCut);
        }

        bool Hides(BattleCollider piece, Body body)
        {
            var side = Vector3.Cross(body.Feet - eye, Vector3.UnitY).Normalized() * (body.Radius / 2);
            foreach (var point in (ReadOnlySpan<Vector3>)[body.Shins, body.Chest, body.Head])
                foreach (var aside in (ReadOnlySpan<Vector3>)[Vector3.Zero, side, -side])
                    if (piece.IntersectSegment(eye, point + aside, out _)) return true;
            return false;
        }
    }

    /// <summary>Whether an edge of the picture goes through somebody, or hardly passes her who has faded for that.</summary>
    bool IsCut(CameraPose view, Body body, bool hasFaded)
    {
        const float usualEdge = 1, fadedEdge = 0.94f;
        var edge = hasFaded ? fadedEdge : usualEdge;
        var toCamera = Quaternion.Conjugate(view.Rotation);
        var (feet, head) = (Vector3.Transform(body.Feet - view.Position, toCamera), Vector3.Transform(body.Top - view.Position, toCamera));
        if (feet.Z <= 0) return true;
        var height = MathF.Tan(float.DegreesToRadians(view.FieldOfView / 2)) * feet.Z * edge;
        var width = height * MainCamera.Aspect;
        return MathF.Abs(feet.X) + body.Radius > width || feet.Y < -height || head.Y > height;
    }

    /// <summary>Finds the side from which one sees the blow best.</summary>
    Pursuit Pursue(Character actor, CameraView view)
    {
        var place = StrikingPlaceOf(actor);
        Character[] targets = [.. fight.clickTargets.Where(target => target != actor)];
        if (targets is not [var first, ..]) return new Pursuit(actor, targets, view, YawOf(view, actor.Forward), IsApart: false);
        var reach = Vector3.Distance(place, first.Position);
        // What she throws from afar is seen where it arrives.
        var isApart = !IsHurried && actor is { WeaponType: WeaponType.Throw, IsUseUlt: false, IsBoss: false } && reach >= FarthestPair;
        var direction = Tools.GetDirectionHorizon(place, first.Position) * (actor.Faction == Faction.Sabrel ? 1 : -1);
        var striker = Body.At(actor, place);
        Body[] bodies = isApart ? [striker] : [striker, .. targets.Select(Body.Of), Contact(striker, Body.Of(first))];
        (view, var yaw) = LookPast(view, YawOf(view, direction), mayTurn: true, bodies, isBlow: !isApart, shapes: ShapesOf(actor, place, targets));
        return new Pursuit(actor, targets, view, yaw, isApart) { Reach = reach };
    }

    void LookAhead(Body landing)
    {
        if (follow is not null) (follow.Ahead, follow.Reach, follow.IsThere) = (landing, float.PositiveInfinity, true);
    }

    void Follow(Pursuit pursuit)
    {
        // Such a glide is as far behind as one that does this share of the way each second.
        const float pace = 3.3f, near = 0.1f;
        pursuit.IsThere |= Vector3.Distance(Body.Of(pursuit.Unit).Feet, Body.Of(pursuit.Nearest).Feet) < pursuit.Reach + near;
        Approach(PoseOf(pursuit), cameraData.AutoMovementSpeed * pace);
    }

    CameraPose PoseOf(Pursuit pursuit)
    {
        const float lowered = 0.06f;
        var (actor, target) = (Body.Fighting(pursuit.Unit), pursuit.Nearest);
        var struck = Body.Fighting(target).Struck;
        return Fit(pursuit.View, pursuit.Yaw, pursuit.IsApart ? [actor] : pursuit.IsThere ? [actor, struck, Body.Flying(target), pursuit.Ahead ?? actor] : [actor, pursuit.Within(actor, struck)], lowered);
    }

    /// <summary>Who acts never leaves the picture, however fast she is, nor does whom she strikes, wherever that throws her. Where one is far above the other, or right before it, it starts back.</summary>
    void Hold(Pursuit pursuit)
    {
        const float edge = 0.88f;
        var (pose, actor) = (Pose, Body.Of(pursuit.Unit));
        var (toCamera, slope) = (Quaternion.Conjugate(pose.Rotation), MathF.Tan(float.DegreesToRadians(pose.FieldOfView / 2)) * edge);
        var wide = slope * MainCamera.Aspect;
        // How far they are beyond each edge.
        var (left, right, top, bottom) = (float.MinValue, float.MinValue, float.MinValue, float.MinValue);
        foreach (var body in pursuit.IsApart ? (ReadOnlySpan<Body>)[actor] : [actor, pursuit.Within(actor, Body.Of(pursuit.Nearest)), pursuit.IsThere ? Body.Flying(pursuit.Nearest) : actor])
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

    /// <summary>How far blows push it off its way. They do so in real time, as the game's all but stands still.</summary>
    Vector3 Shake()
    {
        if (shake <= 0) return Vector3.Zero;
        shake = MathF.Max(shake - Clock.UnscaledDelta, 0);
        var left = shake / shakeTime;
        return (swerve * MathF.Cos((1 - left) * Swings * MathF.PI) + Vector3.UnitZ * (swerve.Y * Kick)) * (left * (IsClose ? Near : 1));
    }

    /// <summary>Somebody whom it follows, with those whom she attacks.</summary>
    /// <param name="IsApart">It stays with her who throws, and then cuts to where that arrives.</param>
    sealed record Pursuit(Character Unit, Character[] Targets, CameraView View, float Yaw, bool IsApart)
    {
        /// <summary>Where somebody is about to come down.</summary>
        public Body? Ahead { get; set; }

        /// <summary>From so far away she strikes. Until she is there, one sees no more than the ground before her, or both would be small.</summary>
        public float Reach { get; set; } = float.PositiveInfinity;

        /// <summary>With several targets, the one with whom she is busy.</summary>
        public Character Nearest
        {
            get
            {
                var nearest = Targets.Length > 0 ? Targets[0] : Unit;
                foreach (var target in Targets)
                    if (DistanceTo(target) < DistanceTo(nearest)) nearest = target;
                return nearest;
            }
        }

        /// <summary>She has reached her target, and one sees all that becomes of it.</summary>
        public bool IsThere { get; set; }

        public Body Within(Body actor, Body target)
        {
            var way = target.Feet - actor.Feet;
            return way.Length() > Reach ? target with { Feet = actor.Feet + way.Normalized() * Reach } : target;
        }

        float DistanceTo(Character target) => Vector3.DistanceSquared(Body.Of(target).Feet, Body.Of(Unit).Feet);
    }
}
