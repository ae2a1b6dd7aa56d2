using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Renders a line through several points, as a band that faces the camera.</summary>
public sealed class LineRenderer : Renderer
{
    static readonly Material defaultMaterial = new(Shader.BuiltIn("Particle"));

    readonly List<Vector3> points = [];

    /// <summary>True if the points are in world space; false if they are in the space of the object.</summary>
    [Authored] public bool UsesWorldSpace { get; set; } = true;

    [Authored] public float StartWidth { get; set; } = 0.1f;

    [Authored] public float EndWidth { get; set; } = 0.1f;

    /// <summary>Factor for the width, from the start of the line (0) to its end (1).</summary>
    [Authored] public Graph WidthAlong { get; set; } = 1;

    [Authored] public float WidthMultiplier { get; set; } = 1;

    [Authored] public Gradient Color { get; set; } = Gradient.White;

    /// <summary>True to connect the last point with the first.</summary>
    [Authored] public bool Loops { get; set; }

    /// <summary>How often the texture repeats along the line.</summary>
    [Authored] public float Repeats { get; set; } = 1;

    [Authored] public Vector3[] Points
    {
        get => [.. points];
        set
        {
            points.Clear();
            points.AddRange(value);
        }
    }

    /// <summary>Number of points. When it grows, the new points are at the origin.</summary>
    public int PointCount
    {
        get => points.Count;
        set => CollectionsMarshal.SetCount(points, value);
    }

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Empty;
            foreach (var point in points) bounds = bounds.Including(UsesWorldSpace ? point : Transform.ToWorld(point));
            return bounds;
        }
    }

    public Vector3 this[Index index]
    {
        get => points[index];
        set => points[index] = value;
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (points.Count < 2 || WidthMultiplier <= 0) return;
        var triangles = draws.Triangles;
        var first = triangles.Indices.Length;
        var count = Loops ? points.Count + 1 : points.Count;
        for (var i = 0; i < count; i++)
        {
            var progress = i / (count - 1f);
            var point = At(i);
            var direction = Loops || i > 0 && i < count - 1 ? At(i + 1) - At(i - 1) : i == 0 ? At(1) - point : point - At(i - 1);
            var half = float.Lerp(StartWidth, EndWidth, progress) * WidthAlong.At(progress) * WidthMultiplier / 2;
            var across = Vector3.Cross(direction, point - view.Eye).Normalized() * half;
            var color = Color.At(progress).ToBytes();
            var corner = triangles.AddVertex(point - across, new Vector2(progress * Repeats, 0), color);
            triangles.AddVertex(point + across, new Vector2(progress * Repeats, 1), color);
            if (i == 0) continue;
            triangles.AddTriangle(corner - 2, corner - 1, corner + 1);
            triangles.AddTriangle(corner - 2, corner + 1, corner);
        }
        var material = SharedMaterial.OrNull() ?? defaultMaterial;
        draws.AddTriangles(CreateDraw(view, At(points.Count / 2)) with { Material = material, Texture = material.Get<Texture>("_MainTex") ?? Texture.White }, first);
    }

    Vector3 At(int index)
    {
        var point = points[(index + points.Count) % points.Count];
        return UsesWorldSpace ? point : Transform.ToWorld(point);
    }
}
