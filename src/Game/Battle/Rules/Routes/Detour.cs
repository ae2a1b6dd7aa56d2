namespace Kelto.BattleScene;

/// <summary>Finds a path around the units that stand on a straight line. The path is calculated like a string that is pulled tight between them.</summary>
public sealed class Detour
{
    const int Nodes = 32, Pulls = 150;

    /// <summary>Maximum distance between the path and the straight line, in world units.</summary>
    const float Farthest = 2.5f;

    /// <summary>Fractions of the normal distance that the path keeps from other units. The second one is only used if the first leaves no free path.</summary>
    static readonly float[] closeness = [0.92f, 0.75f];

    readonly Vector3 from, way, side;
    readonly float length;
    readonly float[] aside = new float[Nodes], least = new float[Nodes], most = new float[Nodes];

    /// <summary>Length of the path from its start to each node, in world units.</summary>
    readonly float[] passed = new float[Nodes];

    Detour(Vector3 from, Vector3 to)
    {
        (this.from, way, length) = (from, Tools.GetDirectionHorizon(from, to), Tools.GetDistanceHorizon(from, to));
        side = Vector3.Cross(Vector3.UnitY, way);
    }

    /// <summary>Returns a path around the units; null if they leave no space.</summary>
    public static Detour? Find(Character mover, Vector3 from, Vector3 to)
    {
        foreach (var share in closeness)
            if (Find(mover, from, to, share) is { } found) return found;
        return null;
    }

    static Detour? Find(Character mover, Vector3 from, Vector3 to, float closeness)
    {
        var (found, bodies) = (new Detour(from, to), new List<(float Along, float Aside, float Room)>());
        if (found.length == 0) return found;
        foreach (var unit in mover.Fight.Characters.AliveList)
        {
            if (unit == mover || MathF.Abs(unit.Position.Y - from.Y) >= unit.ColliderHeight) continue;
            var place = unit.Position - from;
            // If the path starts or ends closer to the unit, that distance is sufficient.
            var nearest = MathF.Min(Tools.GetDistanceHorizon(from, unit.Position), Tools.GetDistanceHorizon(to, unit.Position));
            var room = MathF.Min((unit.ColliderRadius + mover.ColliderRadius) * closeness, nearest);
            bodies.Add((Vector3.Dot(place, found.way), Vector3.Dot(place, found.side), room));
        }
        // Try the gaps between the units. The gap that is nearest to the straight line comes first.
        foreach (var gap in bodies.Select(static body => body.Aside).Where(static aside => MathF.Abs(aside) < Farthest).Append(0).OrderBy(MathF.Abs))
            if (found.Pull(bodies, gap) && found.IsLevel(mover)) return found;
        return null;
    }

    /// <summary>
    /// Converts a point on the straight line to the matching point on the path. The height stays the same. The unit moves along the path at constant speed.
    /// </summary>
    public Vector3 At(Vector3 point)
    {
        if (Array.TrueForAll(aside, static way => way == 0)) return point;
        var done = Math.Clamp(Vector3.Dot(point - from, way) / length, 0, 1) * passed[^1];
        var node = Math.Clamp(Array.FindIndex(passed, end => end >= done), 1, Nodes - 1);
        return Vector3.Lerp(NodeAt(node - 1), NodeAt(node), (done - passed[node - 1]) / (passed[node] - passed[node - 1])) with { Y = point.Y };
    }

    Vector3 NodeAt(int node) => from + way * (length * node / (Nodes - 1)) + side * aside[node];

    /// <summary>Calculates the path through one gap. Returns false if the gap is too small.</summary>
    /// <param name="gap">
    /// Sideways distance from the straight line, in world units. Units beyond it are passed on one side, all others on the other side.
    /// </param>
    bool Pull(List<(float Along, float Aside, float Room)> bodies, float gap)
    {
        for (var i = 0; i < Nodes; i++)
        {
            (least[i], most[i]) = (-Farthest, Farthest);
            foreach (var body in bodies)
            {
                var ahead = length * i / (Nodes - 1) - body.Along;
                if (MathF.Abs(ahead) >= body.Room) continue;
                var room = MathF.Sqrt(body.Room * body.Room - ahead * ahead);
                if (body.Aside > gap) most[i] = MathF.Min(most[i], body.Aside - room);
                else least[i] = MathF.Max(least[i], body.Aside + room);
            }
            if (least[i] > most[i]) return false;
        }
        const float touch = 0.01f;
        if (MathF.Max(least[0], least[^1]) > touch || MathF.Min(most[0], most[^1]) < -touch) return false;

        Array.Clear(aside);
        for (var pull = 0; pull < Pulls; pull++)
            for (var i = 1; i < Nodes - 1; i++) aside[i] = Math.Clamp((aside[i - 1] + aside[i + 1]) / 2, least[i], most[i]);
        for (var i = 1; i < Nodes; i++) passed[i] = passed[i - 1] + Vector3.Distance(NodeAt(i - 1), NodeAt(i));
        return true;
    }

    /// <summary>Returns whether the path avoids obstacles and stays inside the arena.</summary>
    bool IsLevel(Character mover)
    {
        var pieces = mover.Fight.Terrain.PredictivePathBattleHDO;
        for (var i = 1; i < Nodes - 1; i++)
        {
            if (aside[i] == 0) continue;
            var place = NodeAt(i);
            if (Tools.OnFloor(place).Length() > mover.Fight.Radius || Tools.PointIntersectBattleCollider(place, 0, pieces)) return false;
        }
        return true;
    }
}
