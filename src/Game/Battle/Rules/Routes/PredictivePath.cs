using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>
/// The ways that somebody would take to her targets and on to where she lands, worked out before she moves. Each way is a row of lines,
/// each line a row of points a hundredth apart, which her movement follows. The lists are used again and again:
/// while the player looks for a place to land, a way is made for every place.
/// </summary>
public abstract class PredictivePath(Character character, float weaponLength)
{
    /// <summary>How far apart the points lie on the floor. Speeds count on it.</summary>
    public const float minDistance = 0.01f;

    const int FewestPoints = 40;

    /// <summary>How much higher than usual a leap may be to get over an obstacle that is no higher than that.</summary>
    const float MostLift = 1.5f;

    /// <summary>From so far away on a leap is as high as usual. A shorter one is lower, down to a share.</summary>
    const float FullLeap = 5, LowestLeap = 0.25f;

    readonly Stack<List<Vector3>> spareLines = [];
    readonly Stack<List<List<Vector3>>> spareWays = [];
    readonly List<List<Vector3>> drawn = [[]];

    /// <summary>For each target the way to her, as far as the weapon needs it.</summary>
    public List<List<List<Vector3>>> forwardRealPoint_Enemies { get; } = [];

    /// <summary>The way to where she lands.</summary>
    public List<List<List<Vector3>>> backwardRealPoint_Enemies { get; } = [];

    public RouteState_Forward ForwardState { get; set; }

    public RouteState_Backward BackwardState { get; set; }

    /// <summary>Reach of the weapon, in world units.</summary>
    public float weaponLength { get; } = MathF.Max(weaponLength, 0);

    /// <summary>Where a way crosses the edges of obstacles, on top of them, the first one first.</summary>
    protected List<Vector3> hitColliderPointList { get; } = [];

    protected Character Character { get; } = character;

    /// <summary>What holds for the routes of all weapons.</summary>
    protected AllWeaponConfig Common => Character.Fight.Ways;

    /// <summary>As her record says, or like anybody with her weapon. Null for those who have none.</summary>
    public static PredictivePath? Of(Character character, CharacterRouteAssetMenu? route) => (route, character.WeaponType) switch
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

    /// <summary>Works out the way to the last chosen target.</summary>
    public abstract void WeaponForwardPredictive();

    /// <summary>Works out the way from the last target to where she lands.</summary>
    public abstract void WeaponBackwardPredictive(Vector3 FallPosition);

    /// <summary>During the attack: she falls back, straight from where she is seen, or over what stands there.</summary>
    public void WeaponBackwardCounterFallPredictive(Vector3 from, Vector3 FallPosition)
        => FindTotalMovePoint(AddLine(Renew(backwardRealPoint_Enemies)), from, FallPosition, FindLeapHeight(from, FallPosition, 0));

    /// <summary>From where she strikes; where she stands if she does not go anywhere.</summary>
    public Vector3 GetForwardLastPoint() => forwardRealPoint_Enemies is [.., [.., [.., var last]]] ? last : Character.Position;

    /// <summary>Adds the points of a hop to a line; one that rises by nothing is a straight way.</summary>
    public static void FindTotalMovePoint(List<Vector3> line, Vector3 startPos, Vector3 endPos, float height, int minCount = FewestPoints)
    {
        var count = Math.Max(minCount, (int)(Tools.GetDistanceHorizon(startPos, endPos) / minDistance));
        line.EnsureCapacity(line.Count + count + 1);
        for (var i = 0; i < count; i++) line.Add(Parabola(startPos, endPos, height, (float)i / count));
        line.Add(endPos);
    }

    /// <summary>Where a hop is at a time between 0 and 1.</summary>
    public static Vector3 Parabola(Vector3 start, Vector3 end, float height, float time)
        => Vector3.Lerp(start, end, Math.Clamp(time, 0, 1)) + Vector3.UnitY * (4 * height * time * (1 - time));

    /// <summary>Lets the player see a way, if she is the one who chooses.</summary>
    protected virtual void DrawForward(List<List<Vector3>> way, bool endTransparent = true)
        => Character.Fight.Lines?.DrawPredictiveLine(way, isBackward: false, true, endTransparent);

    /// <summary>Lets her see a leap, or a straight line of no height.</summary>
    protected void Draw(Vector3 from, Vector3 to, float height, bool isBackward = true)
    {
        if (Character.Fight.Lines is not { } lines) return;
        drawn[0].Clear();
        FindTotalMovePoint(drawn[0], from, to, height > 0 ? FindLeapHeight(from, to, height, isBackward) : 0);
        lines.DrawPredictiveLine(drawn, isBackward);
    }

    /// <summary>Gives up the ways that were, and begins a new one.</summary>
    protected List<List<Vector3>> Renew(List<List<List<Vector3>>> ways)
    {
        Clear(ways);
        return AddWay(ways);
    }

    protected void Clear(List<List<List<Vector3>>> ways)
    {
        if (ways == forwardRealPoint_Enemies) Character.Fight.Lines?.RefreshPredictiveLines();
        else Character.Fight.Lines?.RefreshBackwardPredictiveLines();
        foreach (var way in ways)
        {
            foreach (var line in way) spareLines.Push(line);
            spareWays.Push(way);
        }
        ways.Clear();
    }

    protected List<List<Vector3>> AddWay(List<List<List<Vector3>>> ways) => Add(ways, spareWays);

    protected List<Vector3> AddLine(List<List<Vector3>> way) => Add(way, spareLines);

    /// <summary>Ends the last line where her weapon reaches the target between the feet and the middle.</summary>
    protected void movePointReal(List<List<Vector3>> way, Character enemy)
    {
        var (line, place) = (way[^1], enemy.Position);
        var reach = Character.ColliderRadius + weaponLength + enemy.ColliderRadius;
        for (var i = 0; i < line.Count; i++)
        {
            if (line[i].Y < place.Y || line[i].Y >= place.Y + enemy.ColliderHeight / 2 || Tools.GetDistanceHorizon(line[i], place) >= reach) continue;
            line.RemoveRange(i + 1, line.Count - i - 1);
            return;
        }
    }

    /// <summary>Finds the edges of obstacles between two places.</summary>
    protected void HitColliderPointDetect(Vector3 characterPos, Vector3 enemyPos)
    {
        hitColliderPointList.Clear();
        foreach (var piece in Character.Fight.Terrain.AllBattleHDO)
        {
            if (!HeightDifferenceSystem.IsObstacle(piece) || !piece.IntersectSegment2D(characterPos, enemyPos, out var near, out var far)) continue;
            AddCrossing(near);
            // A round one may be left only beyond the end.
            if (!far.IsNear(near) && Tools.GetDistanceHorizon(characterPos, far) <= Tools.GetDistanceHorizon(characterPos, enemyPos))
                AddCrossing(far);
        }

        void AddCrossing(Vector3 point)
        {
            // Where two of them meet, the higher one counts.
            point.Y = Character.Fight.Terrain.GetHeight(point, point.Y);
            var at = hitColliderPointList.Count;
            while (at > 0 && Tools.GetDistanceHorizon(characterPos, hitColliderPointList[at - 1]) > Tools.GetDistanceHorizon(characterPos, point))
                at--;
            hitColliderPointList.Insert(at, point);
        }
    }

    /// <summary>Adds a leap to a way, higher than usual where that takes her over an obstacle.</summary>
    /// <inheritdoc cref="FindLeapHeight"/>
    protected void AddLeap(List<List<Vector3>> way, Vector3 from, Vector3 to, float height, bool isBackward = false)
    {
        var line = AddLine(way);
        // Whoever stands there cannot stop her any more.
        var round = isBackward ? Detour.Find(Character, from, to) : null;
        FindTotalMovePoint(line, from, to, FindLeapHeight(from, to, height, isBackward && round is null));
        Bend(line, round);
    }

    /// <summary>Leads a line round whoever stands there.</summary>
    protected static void Bend(List<Vector3> line, Detour? round)
    {
        if (round is null) return;
        for (var i = 0; i < line.Count; i++) line[i] = round.At(line[i]);
    }

    /// <summary>How high she has to leap to get over what stands between.</summary>
    /// <param name="isBackward">She leaps over whoever stands there as well.</param>
    protected float FindLeapHeight(Vector3 from, Vector3 to, float usual, bool isBackward = false)
    {
        HitColliderPointDetect(from, to);
        if (isBackward) hitColliderPointList.AddRange(FindHeads(from, to));
        var length = Tools.GetDistanceHorizon(from, to);
        var height = usual * Math.Clamp(length / FullLeap, LowestLeap, 1);
        foreach (var edge in hitColliderPointList)
        {
            var time = Tools.GetDistanceHorizon(from, edge) / length;
            var missing = edge.Y - float.Lerp(from.Y, to.Y, time);
            if (missing > 0.01f) height = MathF.Max(height, MathF.Min(missing / (4 * time * (1 - time)), MathF.Max(usual + MostLift, missing)));
        }
        return height;
    }

    /// <summary>The way from place to place on which she can stay on the ground, if there is one.</summary>
    protected Detour? FindGround(Vector3 from, Vector3 to)
    {
        HitColliderPointDetect(from, to);
        return hitColliderPointList.Count == 0 && MathF.Abs(from.Y - to.Y) < 0.05f ? Detour.Find(Character, from, to) : null;
    }

    /// <summary>Where a straight way leads through others, as high as they are.</summary>
    IEnumerable<Vector3> FindHeads(Vector3 from, Vector3 to)
    {
        var (way, length) = (Tools.GetDirectionHorizon(from, to), Tools.GetDistanceHorizon(from, to));
        foreach (var unit in Character.Fight.Characters.AliveList)
        {
            var along = Vector3.Dot(unit.Position - from, way);
            var point = from + way * along;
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
