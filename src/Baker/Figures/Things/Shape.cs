namespace Baker.Figures;

/// <summary>A simple body on the page of a thing. Its properties are the attributes of its element.</summary>
abstract class Shape
{
    public Vector3 Color { get; set; } = new(0.6f);

    /// <summary>The colour at its far end.</summary>
    public Vector3? To { get; set; }
    public Matter Matter { get; set; }

    /// <summary>Width of the ink line around it.</summary>
    public float Line { get; set; } = 1;

    /// <summary>What is drawn on a foe's round forms, from one end to the other: fur, grain, folds. And how often round them.</summary>
    public Strokes Strokes { get; set; }
    public float Spread { get; set; } = 2;

    public abstract void Build(MeshBuilder mesh);

    /// <summary>"x y z width depth, x y z width depth …", each with its squareness if it is no ellipse.</summary>
    protected static Ring[] ReadRings(string text) => Array.ConvertAll(Page.Rows(text), row => row.Length switch
    {
        5 => new Ring(row[0], row[1], row[2], row[3], row[4]),
        6 => new Ring(row[0], row[1], row[2], row[3], row[4], row[5]),
        _ => throw new InvalidDataException("A ring is x, y, z, width and depth, and perhaps a squareness"),
    });

    protected static Vector3 Axis(string name) => name switch { "x" => Vector3.UnitX, "y" => Vector3.UnitY, "z" => Vector3.UnitZ, _ => throw new InvalidDataException($"\"{name}\" is no axis") };
}
