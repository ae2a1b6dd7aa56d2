namespace Engine;

/// <summary>Creates simple meshes that are one world unit in size, with their center at the origin. They are white, unless a color is given.</summary>
public static class Shapes
{
    const int Segments = 24;

    /// <summary>An upright square. It is only visible from its front, which faces in the direction of -z.</summary>
    public static Mesh Square(Color? color = null) => Build("Square", color, [Face(-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, 0)]);

    public static Mesh Box(Color? color = null) => Build("Box", color,
    [
        Face(-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, 0.5f), Face(Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY, 0.5f),
        Face(-Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY, 0.5f), Face(Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY, 0.5f),
        Face(Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ, 0.5f), Face(-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ, 0.5f),
    ]);

    public static Mesh Ball(Color? color = null) => Build("Ball", color, [.. Enumerable.Range(0, Segments / 2).SelectMany(row => Enumerable.Range(0, Segments).Select(column =>
    {
        var corners = new[] { OnBall(column, row), OnBall(column + 1, row), OnBall(column + 1, row + 1), OnBall(column, row + 1) };
        return Array.ConvertAll(corners, corner => (corner / 2, corner));
    }))]);

    public static Mesh Cylinder(Color? color = null) => Build("Cylinder", color, [.. Enumerable.Range(0, Segments).SelectMany(column =>
    {
        var (a, b) = (OnBall(column, Segments / 4), OnBall(column + 1, Segments / 4));
        var half = Vector3.UnitY / 2;
        return new (Vector3, Vector3)[][]
        {
            [(a / 2 + half, a), (b / 2 + half, b), (b / 2 - half, b), (a / 2 - half, a)],
            [(half, Vector3.UnitY), (half, Vector3.UnitY), (b / 2 + half, Vector3.UnitY), (a / 2 + half, Vector3.UnitY)],
            [(a / 2 - half, -Vector3.UnitY), (b / 2 - half, -Vector3.UnitY), (-half, -Vector3.UnitY), (-half, -Vector3.UnitY)],
        };
    })]);

    /// <summary>Returns a point of a sphere with radius 1. Rows start at the top. Columns run counterclockwise, seen from above.</summary>
    static Vector3 OnBall(int column, int row)
    {
        var (sin, cos) = MathF.SinCos(-column * MathF.Tau / Segments);
        var (width, height) = MathF.SinCos(row * MathF.Tau / Segments);
        return new Vector3(sin * width, height, cos * width);
    }

    /// <summary>
    /// Returns the corners of a square, each with the direction that the square faces. Their order, seen from outside, is upper left, upper right, lower right,
    /// lower left.
    /// </summary>
    static (Vector3, Vector3)[] Face(Vector3 normal, Vector3 right, Vector3 up, float distance)
    {
        (Vector3, Vector3) Corner(float x, float y) => (normal * distance + right * x + up * y, normal);
        return [Corner(-0.5f, 0.5f), Corner(0.5f, 0.5f), Corner(0.5f, -0.5f), Corner(-0.5f, -0.5f)];
    }

    static Mesh Build(string name, Color? color, (Vector3 Position, Vector3 Normal)[][] faces)
    {
        Vector2[] uvs = [Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY];
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        foreach (var face in faces)
        {
            var first = vertices.Count;
            for (var i = 0; i < 4; i++)
                vertices.Add(new MeshVertex
                {
                    Position = face[i].Position,
                    Normal = MeshVertex.Pack(face[i].Normal),
                    Line = MeshVertex.Pack(face[i].Position.Normalized(), 1),
                    Uv = uvs[i],
                    Color = ((color ?? Color.White) with { A = 16 / 255f }).ToBytes(),
                    Weights = 255,
                });
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return new Mesh(name, [.. vertices], [.. indices]);
    }
}
