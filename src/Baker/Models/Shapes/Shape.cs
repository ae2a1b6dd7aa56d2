namespace Baker.Models;

/// <summary>
/// A simple shape in the definition file of a weapon, enemy, piece of furniture or scenery. Its properties are the attributes of its element. Lengths are in
/// meters.
/// </summary>
abstract class Shape
{
    public Vector3 Color { get; set; } = new(0.6f);

    /// <summary>Color at the far end, such as the tip of a horn; null to use <see cref="Color"/>.</summary>
    public Vector3? To { get; set; }
    public Matter Matter { get; set; }

    /// <summary>Width of the outline, as a factor: 1 for large shapes, 0 for no outline.</summary>
    public float Line { get; set; } = 1;

    /// <summary>Pattern on the round shapes of enemies, such as fur, wood grain or folds.</summary>
    public Strokes Strokes { get; set; }

    /// <summary>How many times the pattern repeats around the shape.</summary>
    public float Spread { get; set; } = 2;

    public abstract void Build(MeshBuilder mesh);

    /// <summary>
    /// Reads the cross-sections of a tube: "x y z width depth, x y z width depth …". A sixth number is the squareness: 2 is an ellipse, more is more
    /// rectangular.
    /// </summary>
    protected static Ring[] ReadRings(string text) => Array.ConvertAll(AttributeReader.ParseRows(text), row => row.Length switch
    {
        5 => new Ring(row[0], row[1], row[2], row[3], row[4]),
        6 => new Ring(row[0], row[1], row[2], row[3], row[4], row[5]),
        _ => throw new InvalidDataException("A ring needs x, y, z, width and depth. The squareness can follow"),
    });

    protected static Vector3 Axis(string name) => name switch { "x" => Vector3.UnitX, "y" => Vector3.UnitY, "z" => Vector3.UnitZ,
        _ => throw new InvalidDataException($"\"{name}\" is not an axis. Use x, y or z") };
}
