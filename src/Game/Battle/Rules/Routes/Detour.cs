namespace Kelto.BattleScene;

/// <summary>Finds a path around the units that stand on a straight line. The path is calculated like a string that is pulled tight between them.</summary>
public sealed class Detour
{
    const int Nodes = 32, Iterations = 150;

    /// <summary>Maximum distance between the path around other units and the straight line from its start to its end, in world units.</summary>
    const float MaxOffset = 2.5f;

    /// <summary>
    /// Factors for the distance between a path and the units around which it leads. 1 would be the normal distance. The search tries the first factor, and the
    /// second only if there was no free path.
    /// </summary>
    static readonly float[] distanceFactors = [0.92f, 0.75f];

    readonly Vector3 from, direction, side;
    readonly float length;
    readonly float[] offsets = new float[Nodes], minOffsets = new float[Nodes], maxOffsets = new float[Nodes];

    /// <summary>Length of the path from its start to each of its points, in world units.</summary>
    readonly float[] pathLengths = new float[Nodes];

    Detour(Vector3 from, Vector3 to)
    {
        (this.from, direction, length) = (from, Tools.GetDirectionHorizon(from, to), Tools.GetDistanceHorizon(from, to));
        side = Vector3.Cross(Vector3.UnitY, direction);
    }

    /// <summary>Returns a path between two positions that leads around other units; null if they leave no space.</summary>
    public static Detour? Find(Character mover, Vector3 from, Vector3 to)
    {
        foreach (var fraction in distanceFactors)
            if (Find(mover, from, to, fraction) is { } found) return found;
        return null;
    }

    static Detour? Find(Character mover, Vector3 from, Vector3 to, float closeness)
    {
        var (found, bodies) = (new Detour(from, to), new List<(float Along, float Aside, float Room)>());
        if (found.length == 0) return found;
        foreach (var unit in mover.Fight.Characters.AliveList)
        {
            if (unit == mover || MathF.Abs(unit.Position.Y - from.Y) >= unit.ColliderHeight) continue;
            var position = unit.Position - from;
            // Distance that the path keeps from this unit. Normally, it depends on the size of both units. It is smaller if the path starts or ends very close
            // to the unit.
            var nearest = MathF.Min(Tools.GetDistanceHorizon(from, unit.Position), Tools.GetDistanceHorizon(to, unit.Position));
            var room = MathF.Min((unit.ColliderRadius + mover.ColliderRadius) * closeness, nearest);
            bodies.Add((Vector3.Dot(position, found.direction), Vector3.Dot(position, found.side), room));
        }
        // The path can pass each unit on the left or on the right. Try all possible paths, beginning with the one that is nearest to the straight line.
        foreach (var gap in bodies.Select(static body => body.Aside).Where(static aside => MathF.Abs(aside) < MaxOffset).Append(0).OrderBy(MathF.Abs))
            if (found.CalculatePath(bodies, gap) && found.IsFree(mover)) return found;
        return null;
    }

    /// <summary>
    /// Moves a point from the straight line between two positions to the path around other units. A point in the middle of the line is moved to the middle of
    /// the path, for example. The height stays the same.
    /// </summary>
    public Vector3 GetPointOnPath(Vector3 point)
    {
        if (Array.TrueForAll(offsets, static offset => offset == 0)) return point;
        var done = Math.Clamp(Vector3.Dot(point - from, direction) / length, 0, 1) * pathLengths[^1];
        var node = Math.Clamp(Array.FindIndex(pathLengths, end => end >= done), 1, Nodes - 1);
        return Vector3.Lerp(GetNode(node - 1), GetNode(node), (done - pathLengths[node - 1]) / (pathLengths[node] - pathLengths[node - 1])) with { Y = point.Y };
    }

    Vector3 GetNode(int node) => from + direction * (length * node / (Nodes - 1)) + side * offsets[node];

    /// <summary>
    /// Calculates a path that passes some units on one side and all others on the other side. Returns false if there is not enough space between them.
    /// </summary>
    /// <param name="gap">Sideways distance from the straight line, in world units. It separates the units that are passed on one side from the others.</param>
    bool CalculatePath(List<(float Along, float Aside, float Room)> bodies, float gap)
    {
        for (var i = 0; i < Nodes; i++)
        {
            (minOffsets[i], maxOffsets[i]) = (-MaxOffset, MaxOffset);
            foreach (var body in bodies)
            {
                var ahead = length * i / (Nodes - 1) - body.Along;
                if (MathF.Abs(ahead) >= body.Room) continue;
                var room = MathF.Sqrt(body.Room * body.Room - ahead * ahead);
                if (body.Aside > gap) maxOffsets[i] = MathF.Min(maxOffsets[i], body.Aside - room);
                else minOffsets[i] = MathF.Max(minOffsets[i], body.Aside + room);
            }
            if (minOffsets[i] > maxOffsets[i]) return false;
        }
        const float touch = 0.01f;
        if (MathF.Max(minOffsets[0], minOffsets[^1]) > touch || MathF.Min(maxOffsets[0], maxOffsets[^1]) < -touch) return false;

        Array.Clear(offsets);
        for (var pull = 0; pull < Iterations; pull++)
            for (var i = 1; i < Nodes - 1; i++) offsets[i] = Math.Clamp((offsets[i - 1] + offsets[i + 1]) / 2, minOffsets[i], maxOffsets[i]);
        for (var i = 1; i < Nodes; i++) pathLengths[i] = pathLengths[i - 1] + Vector3.Distance(GetNode(i - 1), GetNode(i));
        return true;
    }

    /// <summary>Returns whether the path around other units avoids obstacles and stays inside the arena.</summary>
    bool IsFree(Character mover)
    {
        var pieces = mover.Fight.Terrain.PredictivePathBattleHDO;
        for (var i = 1; i < Nodes - 1; i++)
        {
            if (offsets[i] == 0) continue;
            var position = GetNode(i);
            if (Tools.OnFloor(position).Length() > mover.Fight.Radius || Tools.PointIntersectBattleCollider(position, 0, pieces)) return false;
        }
        return true;
    }
}
