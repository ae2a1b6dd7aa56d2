namespace Kelto.BattleScene;

/// <summary>Draws lines on the ground between the members of a formation, to show the player the polygon that they form.</summary>
public sealed class FormationMark : Component
{
    const int RingPoints = 32;
    const float HeightAboveGround = 0.08f, RingScale = 1.5f;

    [Authored] public LineRenderer line = null!;

    Rows<LineRenderer>? lines;

    /// <summary>Draws a line on the ground between each pair of neighbours in the formation, and a ring around each member.</summary>
    /// <param name="width">Width of the lines, as a multiple of their normal width.</param>
    public void Connect(Formation formation, float width)
    {
        Object.ActiveSelf = true;
        lines ??= new Rows<LineRenderer>(line);
        lines.Clear();
        for (var i = 0; i < formation.Positions.Length; i++)
        {
            var next = (i + 1) % formation.Positions.Length;
            var (from, to, radius) = (formation.Positions[i], formation.Positions[next], formation.Members[i].ColliderRadius * RingScale);
            var direction = Vector3.Normalize(to - from);
            Draw(Enumerable.Range(0, RingPoints).Select(point => from + Vector3.Transform(Vector3.UnitZ * radius, Angles.AroundAxis(Vector3.UnitY, point * 360f / RingPoints))), isRing: true, width);
            Draw([from + direction * radius, to - direction * formation.Members[next].ColliderRadius * RingScale], isRing: false, width);
        }
    }

    void Draw(IEnumerable<Vector3> points, bool isRing, float width)
    {
        var drawn = lines!.Add();
        (drawn.Loops, drawn.WidthMultiplier, drawn.Points) = (isRing, width, [.. points.Select(static point => point + Vector3.UnitY * HeightAboveGround)]);
    }
}
