namespace Kelto.BattleScene;

/// <summary>Calculates the paths of units that fight at close range: with jumps over obstacles, up a wall, or straight to a near target.</summary>
public abstract class MeleeWeaponRT(Character character, MeleeWeaponConfig config) : PredictivePath(character, config.weaponLength)
{
    /// <summary>
    /// Angles, in degrees, at which the unit searches for a free position around its target. 0 is directly in front of the target, 180 behind it. The unit
    /// strikes from the first free position.
    /// </summary>
    static readonly float[] strikeAngles = [0, 15, -15, 30, -30, 45, -45, 60, -60, 75, -75, 90, -90, 120, -120, 150, -150, 180];

    readonly List<Vector3> jumpPoints = [];

    /// <summary>
    /// Path on the ground to the position from which the unit strikes; null if the unit must jump. It is only for the animation: to find units that intercept
    /// the attacker, the game logic always uses the path with jumps.
    /// </summary>
    Detour? groundPath;

    public bool IsOnFoot => groundPath is not null;

    /// <summary>True if the unit moves to its landing position on the ground, without a jump.</summary>
    public bool RetreatsOnFoot { get; private set; }

    protected WeaponHeightConfig JumpHeights => config.weaponHeightConfig;

    /// <summary>
    /// Calculates the path to the landing position again, because the animation has moved the unit away from the position where the path began.
    /// </summary>
    public void WeaponBackwardRePredictive(Vector3 from, Vector3 FallPosition)
        => AddRetreat(RestartPath(backwardRealPoint_Enemies), from, FallPosition);

    /// <summary>
    /// Converts a part of the calculated path to the line that the animation follows. The calculated path contains jumps. If the unit can reach its target on
    /// foot, the converted line stays on the ground and leads around other units. Otherwise, nothing changes.
    /// </summary>
    public List<Vector3> ToDisplayedLine(List<Vector3> line)
        => groundPath is null ? line : line.ConvertAll(point => groundPath.GetPointOnPath(point with { Y = Character.Position.Y }));

    protected override void DrawForward(List<List<Vector3>> path, bool endTransparent = true)
        => base.DrawForward(path == forwardRealPoint_Enemies[0] ? path.ConvertAll(ToDisplayedLine) : path, endTransparent);

    /// <summary>Adds the path to the landing position: on the ground if it is free, otherwise with a jump.</summary>
    protected void AddRetreat(List<List<Vector3>> path, Vector3 from, Vector3 to)
    {
        var round = FindGroundPath(from, to);
        RetreatsOnFoot = round is not null;
        if (round is null) AddJump(path, from, to, JumpHeights.backwardMoveHeight, isBackward: true);
        else
        {
            FindTotalMovePoint(AddLine(path), from, to, 0);
            ApplyDetour(path[^1], round);
        }
    }

    /// <summary>
    /// Decides how the unit reaches its target: with jumps, up a wall, or in a straight run. Also writes the obstacles on the way to
    /// <see cref="hitColliderPointList"/>.
    /// </summary>
    protected RouteState_Forward DetectRouteState(Character enemy)
    {
        var (from, to) = (Character.Position, enemy.Position);
        groundPath = null;
        HitColliderPointDetect(from, to);
        if (hitColliderPointList is [var wall, ..])
        {
            // There is an obstacle between the unit and its target. It only counts as a wall if it is higher than the unit's feet. Otherwise, it is the object
            // on which the unit stands.
            var isWall = wall.Y > from.Y && to.Y >= 1 && Tools.GetDistanceHorizon(from, wall) < config.pedalWallOccurDis
                && Tools.GetDistanceHorizon(to, wall) <= config.pedalWallConfig.pedalWallEnemyDisToBoundary;
            return isWall ? RouteState_Forward.RouteDetect_ForwardPedalWall : RouteState_Forward.RouteDetect_ForwardJump;
        }
        var isNear = Tools.GetDistanceHorizon(from, to) < config.closeRangeOccurDis && MathF.Round(from.Y) == MathF.Round(to.Y) && !IsUnitBetween(enemy);
        return isNear ? RouteState_Forward.RouteDetect_ForwardHit : RouteState_Forward.RouteDetect_ForwardJump;
    }

    /// <summary>
    /// Returns the points at which the unit lands between its jumps, including the start and the end. The points are on the edges of obstacles. If two of them
    /// are too close to each other, one is left out.
    /// </summary>
    protected List<Vector3> RouteDetectJumpPoint(Vector3 characterPos, Vector3 enemyPos)
    {
        jumpPoints.Clear();
        jumpPoints.Add(characterPos);
        jumpPoints.AddRange(hitColliderPointList);
        jumpPoints.Add(enemyPos);
        for (var i = 0; i < jumpPoints.Count - 1;)
        {
            var (point, next, isNextLast) = (jumpPoints[i], jumpPoints[i + 1], i + 2 == jumpPoints.Count);
            var isTooNear = Vector3.Distance(point, next) < SharedConfig.jumpMinRange && (int)point.Y >= (int)next.Y;
            if (!isTooNear || isNextLast && i == 0) i++;
            else jumpPoints.RemoveAt(isNextLast ? i : i + 1);
        }
        return jumpPoints;
    }

    /// <summary>
    /// Adds the jumps to the position from which the unit strikes. The height of the last jump is <c>generalAttackHeight</c>. All others have the height
    /// <c>generalMoveHeight</c>.
    /// </summary>
    protected void AddJumps(List<List<Vector3>> path, Vector3 to)
    {
        groundPath = FindGroundPath(Character.Position, to);
        var points = RouteDetectJumpPoint(Character.Position, to);
        for (var i = 1; i < points.Count; i++)
            AddJump(path, points[i - 1], points[i], i == points.Count - 1 ? JumpHeights.generalAttackHeight : JumpHeights.generalMoveHeight);
    }

    /// <summary>
    /// Returns the position from which the unit strikes. It is in front of the target, at the distance that the weapon reaches. If there is no space, the
    /// position is closer to the target or beside it.
    /// </summary>
    public Vector3 FindStrikePosition(Vector3 from, Character enemy)
    {
        const float rim = 0.25f;
        var (terrain, mine, bodies) = (Character.Fight.Terrain, Character.ColliderRadius, Character.ColliderRadius + enemy.ColliderRadius);
        var direction = Tools.GetDirectionHorizon(enemy.Position, from);
        if (direction == Vector3.Zero) direction = -Character.Forward;
        var reach = Math.Clamp(Tools.GetDistanceHorizon(from, enemy.Position), bodies, bodies + weaponLength);
        var others = Character.Fight.Characters.StandingList.FindAll(unit => unit != Character && unit != enemy);
        foreach (var aside in strikeAngles)
            for (var distance = reach; distance >= bodies; distance -= 0.1f)
                if (At(aside, distance) is var position && IsGround(position) && HasRoom(position)) return position;
        // The terrain object under the target is too small for both units. The attacker then stands at the edge of this object and may overlap the target.
        var closest = bodies * 0.7f;
        foreach (var widest in (float[])[45, 90, 180])
            for (var distance = reach; distance > closest; distance -= 0.1f)
                foreach (var aside in strikeAngles.Where(aside => MathF.Abs(aside) <= widest))
                    if (IsGround(At(aside, distance - rim))) return At(aside, distance);
        return At(0, closest);

        Vector3 At(float aside, float distance) => enemy.Position + Vector3.Transform(direction, Angles.AroundAxis(Vector3.UnitY, aside)) * distance;

        bool IsGround(Vector3 position) => MathF.Abs(terrain.GetHeight(position) - enemy.Position.Y) < 0.1f;

        bool HasRoom(Vector3 position) => !Tools.PointIntersectBattleCollider(position, mine, terrain.PredictivePathBattleHDO)
            && others.TrueForAll(unit => Tools.GetDistanceHorizon(unit.Position, position) >= unit.ColliderRadius + mine);
    }

    /// <summary>Adds a run up the wall in front of the target to the attacker's path.</summary>
    /// <param name="LastMove">True to add the jump from the wall to the position from which the unit strikes.</param>
    protected void RouteDetect_ForwardPedalWall(List<List<Vector3>> path, Character enemy, bool LastMove)
    {
        var (from, to, edge, wall) = (Character.Position, enemy.Position, hitColliderPointList[0], config.pedalWallConfig);
        var isHigh = edge.Y - from.Y > 1.5f;
        // Start the climb a little in front of the wall, because the unit's body needs space there.
        var ahead = Tools.GetDirectionHorizon(from, to);
        var foot = edge - ahead * MathF.Min(Character.ColliderRadius, Tools.GetDistanceHorizon(from, edge));
        foot.Y = from.Y + (isHigh ? wall.pedalWallTwoStageInitHeight : wall.pedalWallOneStageInitHeight);
        FindTotalMovePoint(AddLine(path), from, foot, wall.pedalWallFirstHeight);

        // Calculate the climb like a jump on flat ground, and then rotate it so that it leads up the wall.
        var (sin, cos) = MathF.SinCos((180 - wall.pedalWallSecondSlope) * MathF.PI / 180);
        var (up, off) = (ahead * cos + Vector3.UnitY * sin, Vector3.UnitY * cos - ahead * sin);
        var climb = AddLine(path);
        FindTotalMovePoint(climb, Vector3.Zero, Vector3.UnitX * (isHigh ? wall.pedalWallTwoStageLiftUp : wall.pedalWallOneStageLiftUp), wall.pedalWallSecondHeight);
        for (var i = 0; i < climb.Count; i++) climb[i] = foot + up * climb[i].X + off * climb[i].Y;

        if (LastMove) FindTotalMovePoint(AddLine(path), climb[^1], FindStrikePosition(from, enemy), wall.pedalWallThirdHeight);
    }

    /// <summary>Returns whether another unit stands on the straight line to the target. The attacker cannot run through it.</summary>
    bool IsUnitBetween(Character enemy)
    {
        var (start, direction) = (Tools.OnFloor(Character.Position), Tools.OnFloor(enemy.Position - Character.Position));
        foreach (var other in Character.Fight.Characters.GetAllCharacter())
        {
            if (other == Character || other == enemy || other.IsDead || MathF.Abs(other.Position.Y - enemy.Position.Y) >= 1) continue;
            var aside = Tools.OnFloor(other.Position) - start;
            var along = Vector2.Dot(aside, direction) / direction.LengthSquared();
            if (along is > 0 and < 1 && Vector2.Distance(aside, direction * along) < other.ColliderRadius) return true;
        }
        return false;
    }
}
