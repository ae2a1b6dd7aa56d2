namespace Kelto.BattleScene;

/// <summary>
/// A formation: three to five companions whose positions are the corners of a convex polygon. It strengthens them and weakens the enemies inside the polygon.
/// </summary>
public sealed class Formation
{
    readonly Vector2[] corners;

    Formation(Character[] members, Vector3[] positions) => (Members, Positions, corners) = (members, positions, [.. positions.Select(Flat)]);

    /// <summary>The units in the order of the polygon's corners.</summary>
    public Character[] Members { get; }

    /// <summary>Position of each unit, in the order of <see cref="Members"/>.</summary>
    public Vector3[] Positions { get; }

    public FormationType Type => (FormationType)Members.Length;

    /// <summary>Sum of the differences between the polygon's angles and those of a regular polygon, in degrees.</summary>
    public float Irregularity => Angles.Sum(angle => MathF.Abs(180 - 360f / corners.Length - angle));

    IEnumerable<float> Angles => corners.Select((corner, i) =>
    {
        var (one, other) = (Vector2.Normalize(GetCorner(i - 1) - corner), Vector2.Normalize(GetCorner(i + 1) - corner));
        return MathF.Acos(Math.Clamp(Vector2.Dot(one, other), -1, 1)) * 180 / MathF.PI;
    });

    /// <summary>Lengths of the polygon's sides, in world units. They include differences in height; the angles ignore them.</summary>
    IEnumerable<float> Sides => Positions.Select((position, i) => Vector3.Distance(position, Positions[(i + 1) % Positions.Length]));

    /// <summary>Creates a formation. Returns null if the units' positions are not the corners of a convex polygon.</summary>
    public static Formation? Create(IReadOnlyCollection<Character> members, Func<Character, Vector3> positionOf)
    {
        var positions = members.Select(unit => (unit, Place: positionOf(unit))).ToList();
        var middle = positions.Aggregate(Vector3.Zero, static (sum, corner) => sum + corner.Place) / positions.Count;
        var ordered = positions.OrderBy(corner => MathF.Atan2(corner.Place.Z - middle.Z, corner.Place.X - middle.X)).ToArray();
        var shape = new Formation([.. ordered.Select(static corner => corner.unit)], [.. ordered.Select(static corner => corner.Place)]);
        return Enumerable.Range(0, ordered.Length).All(i => Turn(shape.GetCorner(i), shape.GetCorner(i + 1), shape.GetCorner(i + 2)) > 0.001f) ? shape : null;
    }

    public bool Fits(FormationConfig limits)
        => Angles.All(angle => angle > limits.MinAngle && angle < limits.MaxAngle) && Sides.All(side => side > limits.MinSide && side < limits.MaxSide);

    /// <summary>Returns whether a position is inside the polygon or on its edge. The height is ignored.</summary>
    public bool Contains(Vector3 position) => Enumerable.Range(0, corners.Length).All(i => Turn(GetCorner(i), GetCorner(i + 1), Flat(position)) >= 0);

    static Vector2 Flat(Vector3 position) => new(position.X, position.Z);

    /// <summary>Returns a positive number if the path through these three points turns left, and a negative one if it turns right.</summary>
    static float Turn(Vector2 from, Vector2 over, Vector2 to) => (over.X - from.X) * (to.Y - from.Y) - (over.Y - from.Y) * (to.X - from.X);

    Vector2 GetCorner(int corner) => corners[(corner + corners.Length) % corners.Length];
}
