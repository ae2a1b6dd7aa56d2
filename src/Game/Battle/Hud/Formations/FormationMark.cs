namespace Kelto.BattleScene;

/// <summary>Connects the members of a possible formation with lines on the ground.</summary>
public sealed class FormationMark : Component
{
    const int RingPoints = 32;
    const float Lift = 0.08f, Room = 1.5f;

    [Authored] public LineRenderer line = null!;

    Rows<LineRenderer>? lines;

    /// <param name="breadth">Width of the lines, as a factor of their normal width.</param>
    public void Join(Formation formation, float breadth)
    {
        Object.ActiveSelf = true;
        lines ??= new Rows<LineRenderer>(line);
        lines.Clear();
        for (var i = 0; i < formation.Positions.Length; i++)
        {
            var next = (i + 1) % formation.Positions.Length;
            var (from, to, radius) = (formation.Positions[i], formation.Positions[next], formation.Members[i].ColliderRadius * Room);
            var way = Vector3.Normalize(to - from);
            Draw(Enumerable.Range(0, RingPoints).Select(point => from + Vector3.Transform(Vector3.UnitZ * radius, Angles.About(Vector3.UnitY, point * 360f / RingPoints))), isRing: true, breadth);
            Draw([from + way * radius, to - way * formation.Members[next].ColliderRadius * Room], isRing: false, breadth);
        }
    }

    void Draw(IEnumerable<Vector3> points, bool isRing, float breadth)
    {
        var drawn = lines!.Add();
        (drawn.Loops, drawn.WidthMultiplier, drawn.Points) = (isRing, breadth, [.. points.Select(static point => point + Vector3.UnitY * Lift)]);
    }
}
