using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>
/// Calculates the paths of a unit to its targets and to its landing position, before the unit moves. A path is a list of lines.
/// Each line is a list of points that the unit's movement follows. The lists are reused to save memory:
/// while the player looks for a landing position, a path is calculated for every position of the pointer.
/// </summary>
public abstract class PredictivePath(Character character, float weaponLength)
{
    /// <summary>Horizontal distance between two points of a line, in world units. The unit's speed depends on it.</summary>
    public const float minDistance = 0.01f;

    const int MinPoints = 40;

    /// <summary>
    /// A jump over an obstacle is higher than usual, so that the unit does not touch it. This is the maximum additional height, in world units. If the obstacle
    /// itself is higher than that, the jump is as high as the obstacle.
    /// </summary>
    const float MaxAdditionalHeight = 1.5f;

    /// <summary>
    /// <c>FullHeightDistance</c>: length from which a jump has its full height, in world units. Shorter jumps are lower. <c>MinHeightFraction</c>: height of
    /// the shortest jumps, as a fraction (0 to 1) of the full height.
    /// </summary>
    const float FullHeightDistance = 5, MinHeightFraction = 0.25f;

    readonly Stack<List<Vector3>> spareLines = [];
    readonly Stack<List<List<Vector3>>> sparePaths = [];
    readonly List<List<Vector3>> displayedPath = [[]];

    /// <summary>For each target, the path to the position from which the unit strikes.</summary>
    public List<List<List<Vector3>>> forwardRealPoint_Enemies { get; } = [];

    /// <summary>The path to the landing position. The list contains at most one path.</summary>
    public List<List<List<Vector3>>> backwardRealPoint_Enemies { get; } = [];

    public RouteState_Forward ForwardState { get; set; }

    public RouteState_Backward BackwardState { get; set; }

    /// <summary>Reach of the weapon, in world units.</summary>
    public float weaponLength { get; } = MathF.Max(weaponLength, 0);

    /// <summary>
    /// Points where the straight line to the target crosses the edges of obstacles, from the nearest to the farthest. Each point is at the height of its
    /// obstacle.
    /// </summary>
    protected List<Vector3> hitColliderPointList { get; } = [];

    protected Character Character { get; } = character;

    /// <summary>Movement settings that all weapons share.</summary>
    protected AllWeaponConfig SharedConfig => Character.Fight.MovementConfig;

    /// <summary>
    /// Creates the path calculation for a unit. Without a data asset, the default values of its weapon are used. Returns null if the weapon has no paths.
    /// </summary>
    public static PredictivePath? Create(Character character, CharacterRouteAssetMenu? route) => (route, character.WeaponType) switch
    {
        (ShortWeaponRouteAssetMenu own, _) => new ShortWeaponRT(character, own.shortWeaponConfig, own.shortWeaponConfig.closeRangeConfig),
        (HeavyWeaponRouteAssetMenu own, _) => new HeavyWeaponRT(character, own.heavyWeaponConfig),
        (PoleWeaponRouteAssetMenu own, _) => new PoleWeaponRT(character, own.poleWeaponConfig),
        (SmallArmsRouteAssetMenu own, _) => new SmallArmsRT(character, own.smallArmsConfig),
        (ThrowWeaponRouteAssetMenu own, _) => new ThrowWeaponRT(character, own.throwWeaponConfig),
        (_, WeaponType.Short) => new ShortWeaponRT(character, new ShortWeaponConfig(), new CloseRangeConfig()),
        (_, WeaponType.Heavy) => new HeavyWeaponRT(character, new HeavyWeaponConfig()),
        (_, WeaponType.Pole) => new PoleWeaponRT(character, new PoleWeaponConfig()),
        (_, WeaponType.Small) => new SmallArmsRT(character, new SmallArmsConfig()),
        (_, WeaponType.Throw) => new ThrowWeaponRT(character, new ThrowWeaponConfig()),
        (_, WeaponType.HorsePython) => new HorsePythonRT(character),
        _ => null,
    };

    /// <summary>Calculates the path to the last selected target.</summary>
    public abstract void WeaponForwardPredictive();

    /// <summary>Calculates the path from the last target to the landing position.</summary>
    public abstract void WeaponBackwardPredictive(Vector3 FallPosition);

    /// <summary>Calculates the path to the landing position after a counter-attack.</summary>
    /// <param name="from">Position to which the animation has moved the attacker.</param>
    public void WeaponBackwardCounterFallPredictive(Vector3 from, Vector3 FallPosition)
        => FindTotalMovePoint(AddLine(RestartPath(backwardRealPoint_Enemies)), from, FallPosition, FindJumpHeight(from, FallPosition, 0));

    /// <summary>Returns the position from which the unit strikes. If the unit does not move, this is its current position.</summary>
    public Vector3 GetForwardLastPoint() => forwardRealPoint_Enemies is [.., [.., [.., var last]]] ? last : Character.Position;

    /// <summary>Calculates the points of a jump, which has the form of an arc, and adds them to a line.</summary>
    /// <param name="height">Height of the jump, in world units; 0 for a straight line.</param>
    public static void FindTotalMovePoint(List<Vector3> line, Vector3 startPos, Vector3 endPos, float height, int minCount = MinPoints)
    {
        var count = Math.Max(minCount, (int)(Tools.GetDistanceHorizon(startPos, endPos) / minDistance));
        line.EnsureCapacity(line.Count + count + 1);
        for (var i = 0; i < count; i++) line.Add(Parabola(startPos, endPos, height, (float)i / count));
        line.Add(endPos);
    }

    /// <summary>Returns one point of a jump, which has the form of a parabola.</summary>
    /// <param name="time">Fraction (0 to 1) of the jump's duration.</param>
    public static Vector3 Parabola(Vector3 start, Vector3 end, float height, float time)
        => Vector3.Lerp(start, end, Math.Clamp(time, 0, 1)) + Vector3.UnitY * (4 * height * time * (1 - time));

    /// <summary>Draws the path to a target, if paths are displayed in this battle.</summary>
    protected virtual void DrawForward(List<List<Vector3>> path, bool endTransparent = true)
        => Character.Fight.PathLines?.DrawPredictiveLine(path, isBackward: false, true, endTransparent);

    /// <summary>Shows the player the planned jump as an arc on the battlefield, or as a straight line if the height is 0.</summary>
    protected void Draw(Vector3 from, Vector3 to, float height, bool isBackward = true)
    {
        if (Character.Fight.PathLines is not { } lines) return;
        displayedPath[0].Clear();
        FindTotalMovePoint(displayedPath[0], from, to, height > 0 ? FindJumpHeight(from, to, height, isBackward) : 0);
        lines.DrawPredictiveLine(displayedPath, isBackward);
    }

    /// <summary>Removes the previous paths and starts a new one.</summary>
    protected List<List<Vector3>> RestartPath(List<List<List<Vector3>>> paths)
    {
        Clear(paths);
        return AddPath(paths);
    }

    protected void Clear(List<List<List<Vector3>>> paths)
    {
        if (paths == forwardRealPoint_Enemies) Character.Fight.PathLines?.RefreshPredictiveLines();
        else Character.Fight.PathLines?.RefreshBackwardPredictiveLines();
        foreach (var path in paths)
        {
            foreach (var line in path) spareLines.Push(line);
            sparePaths.Push(path);
        }
        paths.Clear();
    }

    protected List<List<Vector3>> AddPath(List<List<List<Vector3>>> paths) => Add(paths, sparePaths);

    protected List<Vector3> AddLine(List<List<Vector3>> path) => Add(path, spareLines);

    /// <summary>Shortens the path: the unit stops as soon as its weapon reaches the lower half of the target.</summary>
    protected void movePointReal(List<List<Vector3>> path, Character enemy)
    {
        var (line, position) = (path[^1], enemy.Position);
        var reach = Character.ColliderRadius + weaponLength + enemy.ColliderRadius;
        for (var i = 0; i < line.Count; i++)
        {
            if (line[i].Y < position.Y || line[i].Y >= position.Y + enemy.ColliderHeight / 2 || Tools.GetDistanceHorizon(line[i], position) >= reach) continue;
            line.RemoveRange(i + 1, line.Count - i - 1);
            return;
        }
    }

    /// <summary>Finds the edges of obstacles on the straight line between two positions.</summary>
    protected void HitColliderPointDetect(Vector3 characterPos, Vector3 enemyPos)
    {
        hitColliderPointList.Clear();
        foreach (var piece in Character.Fight.Terrain.AllBattleHDO)
        {
            if (!HeightDifferenceSystem.IsObstacle(piece) || !piece.IntersectSegment2D(characterPos, enemyPos, out var near, out var far)) continue;
            AddCrossing(near);
            // A path can end inside a round obstacle. The point where its line would leave the obstacle is then beyond the end of the path and doesn't count.
            if (!far.IsNear(near) && Tools.GetDistanceHorizon(characterPos, far) <= Tools.GetDistanceHorizon(characterPos, enemyPos))
                AddCrossing(far);
        }

        void AddCrossing(Vector3 point)
        {
            // If several obstacles overlap at this point, use the height of the highest one.
            point.Y = Character.Fight.Terrain.GetHeight(point, point.Y);
            var at = hitColliderPointList.Count;
            while (at > 0 && Tools.GetDistanceHorizon(characterPos, hitColliderPointList[at - 1]) > Tools.GetDistanceHorizon(characterPos, point))
                at--;
            hitColliderPointList.Insert(at, point);
        }
    }

    /// <summary>Adds a jump to a path. The jump is higher than usual if there is an obstacle below it.</summary>
    /// <param name="height">Height of a long jump without obstacles, in world units. Short jumps are lower.</param>
    /// <param name="isBackward">True for a jump to the landing position. It leads around other units, or over them if there is no other way.</param>
    protected void AddJump(List<List<Vector3>> path, Vector3 from, Vector3 to, float height, bool isBackward = false)
    {
        var line = AddLine(path);
        // A jump to the landing position leads around other units if possible, and otherwise over them. A jump to the target does neither, because units on the
        // way can intercept it.
        var round = isBackward ? Detour.Find(Character, from, to) : null;
        FindTotalMovePoint(line, from, to, FindJumpHeight(from, to, height, isBackward && round is null));
        ApplyDetour(line, round);
    }

    /// <summary>Moves the points of a line to a path around other units. Does nothing if <paramref name="round"/> is null.</summary>
    protected static void ApplyDetour(List<Vector3> line, Detour? round)
    {
        if (round is null) return;
        for (var i = 0; i < line.Count; i++) line[i] = round.GetPointOnPath(line[i]);
    }

    /// <summary>Returns the height of a jump that clears all obstacles below it, in world units.</summary>
    /// <param name="normalHeight">Height of a long jump without obstacles, in world units. Short jumps are lower.</param>
    /// <param name="isBackward">True to jump over other units as well.</param>
    protected float FindJumpHeight(Vector3 from, Vector3 to, float normalHeight, bool isBackward = false)
    {
        HitColliderPointDetect(from, to);
        if (isBackward) hitColliderPointList.AddRange(FindHeads(from, to));
        var length = Tools.GetDistanceHorizon(from, to);
        var height = normalHeight * Math.Clamp(length / FullHeightDistance, MinHeightFraction, 1);
        foreach (var edge in hitColliderPointList)
        {
            var time = Tools.GetDistanceHorizon(from, edge) / length;
            var missing = edge.Y - float.Lerp(from.Y, to.Y, time);
            if (missing > 0.01f) height = MathF.Max(height, MathF.Min(missing / (4 * time * (1 - time)), MathF.Max(normalHeight + MaxAdditionalHeight, missing)));
        }
        return height;
    }

    /// <summary>Returns a path on the ground between two positions, or null if the unit must jump.</summary>
    protected Detour? FindGroundPath(Vector3 from, Vector3 to)
    {
        HitColliderPointDetect(from, to);
        return hitColliderPointList.Count == 0 && MathF.Abs(from.Y - to.Y) < 0.05f ? Detour.Find(Character, from, to) : null;
    }

    /// <summary>Returns the points where a straight line passes through other units, at the height of their heads.</summary>
    IEnumerable<Vector3> FindHeads(Vector3 from, Vector3 to)
    {
        var (direction, length) = (Tools.GetDirectionHorizon(from, to), Tools.GetDistanceHorizon(from, to));
        foreach (var unit in Character.Fight.Characters.AliveList)
        {
            var along = Vector3.Dot(unit.Position - from, direction);
            var point = from + direction * along;
            if (unit == Character || along < unit.ColliderRadius || along > length - unit.ColliderRadius) continue;
            if (Tools.GetDistanceHorizon(point, unit.Position) < unit.ColliderRadius + Character.ColliderRadius)
                yield return point with { Y = unit.Position.Y + unit.ColliderHeight };
        }
    }

    static List<T> Add<T>(List<List<T>> all, Stack<List<T>> spare)
    {
        var next = spare.TryPop(out var used) ? used : [];
        next.Clear();
        all.Add(next);
        return next;
    }
}
