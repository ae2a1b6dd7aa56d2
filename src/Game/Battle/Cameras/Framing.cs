namespace Kelto.BattleScene;

/// <summary>Calculates where the camera must be so that all given units are visible, for any window size and arena.</summary>
/// <param name="camera">The camera of the battle. Only its aspect ratio is used.</param>
/// <param name="limits">Camera settings of the arena.</param>
public sealed class Framing(Fight fight, Camera camera, CameraData limits)
{
    /// <summary>
    /// To find the best view, the camera compares several views and adds a penalty for each fault. <c>SceneryPenalty</c> is the penalty for a part of a unit
    /// that is hidden by a rock or other scenery. <c>FadingSceneryPenalty</c> is the lower penalty for scenery that becomes transparent.
    /// </summary>
    public const float SceneryPenalty = 60, FadingSceneryPenalty = 12;

    /// <summary>
    /// Angles by which the camera tries to turn if an obstacle hides a unit, in degrees. From one of these directions, the unit may be visible beside the
    /// obstacle.
    /// </summary>
    public static readonly float[] TurnAngles = [0, -15, 15, -30, 30, -45, 45, -65, 65];

    /// <summary>
    /// Angles by which the camera tries to move up if an obstacle hides a unit, in degrees. From one of these heights, the unit may be visible above the
    /// obstacle.
    /// </summary>
    static readonly float[] riseAngles = [0, 10, 20, 30, 40];

    /// <summary>
    /// <c>Width</c>: part of the screen's width that the units may fill, as a fraction (0 to 1). <c>Lowered</c>: panels cover the lower edge of the screen, so
    /// the units are displayed higher by this fraction of half the screen's height.
    /// </summary>
    const float Width = 0.87f, Lowered = 0.12f;

    /// <summary>
    /// Default value of <see cref="CameraData.ScreenEdgeBuffer"/>, for which the camera views were designed. In an arena with a higher value, the camera is
    /// farther away from the units.
    /// </summary>
    const float DefaultMargin = 3;

    /// <summary>The camera can leave the arena by at most this distance, in world units. The scenery begins beyond it.</summary>
    const float OuterSpace = 6;

    public float MaxDistance => fight.Characters.IsBossBattle ? limits.BossLengthMax : limits.LengthMax;

    /// <summary>
    /// Returns the nearest camera position from which all given units and places are visible. If the camera cannot move far enough away, its field of view
    /// becomes wider.
    /// </summary>
    /// <param name="yaw">Horizontal direction of the camera, in degrees.</param>
    /// <param name="bodies">The space that each unit or place needs in the view.</param>
    /// <param name="lowered">
    /// The units are displayed above the middle of the screen, because panels cover its lower edge. This is the distance, as a fraction of half the screen's
    /// height.
    /// </param>
    public CameraPose Fit(CameraView view, float yaw, ReadOnlySpan<Body> bodies, float lowered = Lowered)
    {
        var pitch = MathF.Min(view.raise ?? limits.AIFollowDepressionAngle, limits.DepressionAngleMax);
        var rotation = Angles.ToRotation(new Vector3(pitch, yaw, 0));
        var toCamera = Quaternion.Conjugate(rotation);
        Span<Vector3> corners = stackalloc Vector3[bodies.Length * 2];
        for (var i = 0; i < bodies.Length; i++)
        {
            var aside = Vector3.UnitX * bodies[i].Radius;
            corners[i * 2] = Vector3.Transform(bodies[i].Feet, toCamera) - aside;
            corners[i * 2 + 1] = Vector3.Transform(bodies[i].Top, toCamera) + aside;
        }

        // Find the nearest position of the camera at which all units are on the screen. Each edge of the screen corresponds to a plane that begins at the
        // camera. All units must be between these four planes.
        var slope = MathF.Tan(float.DegreesToRadians(view.lens / 2));
        var (wide, up, down) = (camera.Aspect * Width, view.fill + lowered, view.fill - lowered);
        var (left, right, top, bottom, near, far) = (float.MinValue, float.MinValue, float.MinValue, float.MinValue, float.MaxValue, float.MinValue);
        foreach (var corner in corners)
        {
            (left, right) = (MathF.Max(left, -corner.X - slope * wide * corner.Z), MathF.Max(right, corner.X - slope * wide * corner.Z));
            (bottom, top) = (MathF.Max(bottom, -corner.Y - slope * down * corner.Z), MathF.Max(top, corner.Y - slope * up * corner.Z));
            (near, far) = (MathF.Min(near, corner.Z), MathF.Max(far, corner.Z));
        }
        var depth = (near + far) / 2;
        var distance = depth + MathF.Max((left + right) / (slope * wide * 2), (top + bottom) / (slope * (up + down)));
        // An arena can require a wider margin around the units. Move the camera farther away for it.
        distance = Math.Clamp(distance + limits.ScreenEdgeBuffer - DefaultMargin, view.distance, MathF.Max(view.distance, MaxDistance));
        distance = MathF.Min(distance, GetMaxDistance(Vector3.Transform(FindCenter(), rotation), rotation));

        var center = FindCenter();
        foreach (var corner in corners)
        {
            var (away, space) = (corner - center, MathF.Max(corner.Z - depth + distance, 1));
            slope = MathF.Max(slope, MathF.Max(MathF.Abs(away.X) / wide, MathF.Max(away.Y / up, -away.Y / down)) / space);
        }
        var lens = MathF.Min(float.RadiansToDegrees(MathF.Atan(slope)) * 2, MathF.Max(view.lens, limits.FOVMax));
        return new CameraPose(Vector3.Transform(center, rotation), yaw, pitch, distance, lens);

        // Returns the point that the camera shows in the middle of the screen. Its axes are those of the camera: X to the right, Y up and Z forward.
        Vector3 FindCenter() => new((right - left) / 2, (top - bottom + slope * (up - down) * (depth - distance)) / 2, depth);
    }

    /// <summary>
    /// Returns a camera position from which all given units and places are visible, like <see cref="Fit"/>. In a boss battle, the camera is a little farther
    /// away, so that the boss's health bar at the upper edge of the screen covers no unit.
    /// </summary>
    public CameraPose FitBelowHealthBar(CameraView view, float yaw, Body[] bodies, float lowered)
    {
        // Size of the area at the upper edge that units must not enter, in canvas units: half the width of the boss's health bar, and the height of the bar
        // with the instruction below it.
        const float barWidth = 450, barHeight = 214;
        // When the camera moves farther away, other units can come behind the health bar. Therefore, repeat the calculation this many times.
        const int tries = 3;
        var pose = Fit(view, yaw, bodies, lowered);
        if (!fight.Characters.IsBossBattle) return pose;
        var edge = MathF.Max(1080, 1920 / camera.Aspect) / 2;
        var (lowest, toCamera, raised) = (1 - barHeight / edge, Quaternion.Conjugate(pose.Rotation), (Body[])bodies.Clone());
        for (var i = 0; i < tries; i++, pose = Fit(view, yaw, raised, lowered))
            for (var k = 0; k < bodies.Length; k++)
            {
                var top = Vector3.Transform(bodies[k].Top - pose.Position, toCamera);
                var seen = top.Z * MathF.Tan(float.DegreesToRadians(pose.FieldOfView / 2));
                if (top.Y / seen < lowest || MathF.Abs(top.X) / seen > barWidth / edge) continue;
                // Add space above the unit, so that the camera moves farther away and the unit is below the health bar.
                raised[k] = bodies[k] with { SpaceAbove = bodies[k].SpaceAbove + (view.fill + lowered - lowest) * seen / MathF.Cos(float.DegreesToRadians(pose.Pitch)) };
            }
        return pose;
    }

    /// <summary>
    /// Returns how far the camera can move back from a point without touching the scenery around the arena, in world units. The result is infinite if the
    /// camera looks straight down.
    /// </summary>
    public float GetMaxDistance(Vector3 center, Quaternion rotation)
    {
        var back = Vector3.Transform(-Vector3.UnitZ, rotation);
        var (from, direction) = (Tools.OnFloor(center), Tools.OnFloor(back));
        var (length, edge) = (direction.Length(), fight.Radius + OuterSpace);
        if (length < 0.01f) return float.PositiveInfinity;
        direction /= length;
        var along = Vector2.Dot(from, direction);
        return (MathF.Sqrt(MathF.Max(edge * edge - from.LengthSquared() + along * along, 0)) - along) / length;
    }

    /// <summary>
    /// Returns a view in which as little as possible hides the units. This is the given view if nothing hides them there, and otherwise a similar one.
    /// </summary>
    /// <param name="currentYaw">
    /// Current horizontal direction of the camera, in degrees, so that large turns are avoided. Null if the camera may only move up, but not turn.
    /// </param>
    /// <param name="pairs">Pairs of attacker and target that must be visible side by side. Scenery in front of them fades.</param>
    /// <param name="prefersCloseView">True to prefer directions in which the units look larger.</param>
    /// <param name="shapes">The units that can hide others. By default, these are all units at their current positions.</param>
    public (CameraView View, float Yaw) FindFreeView(CameraView view, float yaw, float? currentYaw, Body[] bodies,
        (Body Attacker, Body Target)[]? pairs = null, bool prefersCloseView = false, List<Body>? shapes = null)
    {
        const float sizePenalty = 50;
        shapes ??= GetShapes(fight.Characters.StandingList);
        var raise = view.raise ?? limits.AIFollowDepressionAngle;
        var candidates = from detour in currentYaw is null ? [0] : TurnAngles
            let side = yaw + detour
            let turning = MathF.Abs(detour) + MathF.Abs(Angles.Difference(currentYaw ?? side, side)) / 3 + (prefersCloseView ? Fit(view, side, bodies).HalfHeight * sizePenalty : 0)
            from climb in riseAngles
            let higher = view with { raise = raise + climb }
            let pose = Fit(higher, side, bodies)
            // Prefer views that are not higher than wanted. No faces are visible from far above, so the penalty grows with the height.
            let climbing = climb * (1.2f + climb / 60)
            let hidden = GetObstructionPenalty(pose.Position, bodies, shapes, pairs is null ? SceneryPenalty : FadingSceneryPenalty) + GetForegroundPenalty(pose, bodies)
                + (pairs?.Sum(pair => GetOverlapPenalty(pose, pair.Attacker, pair.Target)) ?? 0)
            select (higher, side, Cost: turning + climbing + hidden);
        var best = candidates.MinBy(static candidate => candidate.Cost);
        return (best.higher, best.side);
    }

    /// <summary>
    /// Returns how much one unit covers the other on the screen, as a penalty for this view; 0 if they are side by side. The camera uses the view with the
    /// lowest penalty.
    /// </summary>
    static float GetOverlapPenalty(CameraPose pose, Body one, Body other)
    {
        const float maxPenalty = 160;
        var aside = MathF.Abs(Vector3.Dot(one.Feet - other.Feet, Vector3.Transform(Vector3.UnitX, pose.Rotation)));
        return maxPenalty * MathF.Max(0, 1 - aside / ((one.Radius + other.Radius) / 2));
    }

    /// <summary>
    /// Returns how much companions and their weapons hide other units, as a penalty for this view; 0 if they hide none. Hidden enemies count more than hidden
    /// companions. The camera uses the view with the lowest penalty.
    /// </summary>
    public static float GetCoverPenalty(CameraPose pose, List<Character> units)
    {
        const float enemy = 80, ally = 40;
        var toCamera = Quaternion.Conjugate(pose.Rotation);
        return units.Sum(unit => units.Where(other => other != unit && other.Faction == Faction.Sabrel).Sum(other =>
        {
            var (body, cover) = (Body.OfArmedUnit(unit), Body.OfAttackingUnit(other));
            var (seen, before) = (Vector3.Transform(body.Feet - pose.Position, toCamera), Vector3.Transform(cover.Feet - pose.Position, toCamera));
            if (before.Z > seen.Z) return 0;
            var free = MathF.Abs(seen.X - before.X * seen.Z / before.Z) - cover.Radius * seen.Z / before.Z;
            return (unit.Faction == Faction.Sabrel ? ally : enemy) * Math.Clamp((1 - free / body.Radius) / 2, 0, 1);
        }));
    }

    /// <summary>
    /// Returns how much scenery in front of the units covers the lower half of the screen, as a penalty for this view; 0 if there is none. The camera uses the
    /// view with the lowest penalty.
    /// </summary>
    public float GetForegroundPenalty(CameraPose pose, ReadOnlySpan<Body> bodies)
    {
        const float penalty = 12, before = 0.8f;
        var (cameraPosition, rotation, height, nearest, total) = (pose.Position, pose.Rotation, MathF.Tan(float.DegreesToRadians(pose.FieldOfView / 2)), float.MaxValue, 0f);
        foreach (var body in bodies) nearest = MathF.Min(nearest, Vector3.Dot(body.Feet - cameraPosition, Vector3.Transform(Vector3.UnitZ, rotation)));
        foreach (var position in (ReadOnlySpan<Vector2>)[new(-0.85f, -0.85f), new(0, -0.85f), new(0.85f, -0.85f), new(-0.85f, -0.3f), new(0.85f, -0.3f)])
        {
            var point = cameraPosition + Vector3.Transform(new Vector3(position.X * height * camera.Aspect, position.Y * height, 1), rotation) * (nearest * before);
            if (fight.Terrain.battleColliderList.Exists(piece => piece.IntersectSegment(cameraPosition, point, out _))) total += penalty;
        }
        return total;
    }

    /// <summary>Returns whether other units or scenery hide most of a unit from a camera at this position.</summary>
    public bool IsHidden(Character unit, Vector3 position) => GetObstructionPenalty(position, [Body.Of(unit)], GetShapes(fight.Characters.StandingList)) > 110;

    public static List<Body> GetShapes(List<Character> fighters)
        => fighters.FindAll(static unit => unit.model is not { CharacterGameObject.IsDestroyed: true }).ConvertAll(Body.Shape);

    /// <summary>
    /// Returns the space that the attacker and its targets fill when the attacker strikes. Other units are not included, because they fade if they hide one of
    /// these.
    /// </summary>
    /// <param name="position">Position from which the attacker strikes.</param>
    public static List<Body> GetShapes(Character actor, Vector3 position, Character[] targets)
        => [Body.Shape(actor) with { Feet = position }, .. targets.Select(Body.Shape)];

    /// <summary>
    /// Returns a penalty for a camera at this position. It is 0 if the given units are completely visible, and grows with each part of them that other units or
    /// scenery hide. The camera uses the view with the lowest penalty.
    /// </summary>
    /// <param name="bodies">The space of the units that should be visible.</param>
    /// <param name="shapes">The units that can hide them.</param>
    /// <param name="rock">Penalty for each point of a unit that scenery hides.</param>
    public float GetObstructionPenalty(Vector3 cameraPosition, ReadOnlySpan<Body> bodies, List<Body> shapes, float rock = SceneryPenalty)
    {
        // The more units must be visible, the less each hidden unit counts: if there are only two, both must be visible, but of ten, some may be hidden.
        var fighter = MathF.Max(75f / bodies.Length, 14);
        var obstruction = 0f;
        foreach (var body in bodies)
        {
            var arm = Vector3.Cross(body.Feet - cameraPosition, Vector3.UnitY).Normalized() * (body.Radius / 2);
            foreach (var piece in fight.Terrain.battleColliderList.Where(HeightDifferenceSystem.IsObstacle))
                foreach (var point in bodies.Length == 1 ? (ReadOnlySpan<Vector3>)[body.Chest, body.Head, body.Shins, body.Chest + arm, body.Chest - arm] : [body.Chest, body.Head])
                    if (piece.IntersectSegment(cameraPosition, point, out _)) obstruction += rock;
            foreach (var other in shapes)
                foreach (var (point, fraction) in (ReadOnlySpan<(Vector3, float)>)[(body.Chest, 1), (body.Head, 1), (body.Chest + arm, 0.3f), (body.Chest - arm, 0.3f)])
                    if (other.Hides(cameraPosition, point)) obstruction += fighter * fraction;
        }
        return obstruction;
    }
}
