namespace Engine;

/// <summary>
/// Throws a flat shape along its forward direction onto the ground: range circles, sectors, soft shadows under feet.
/// What stands on the ground is not painted.
/// </summary>
public sealed class Projector : Renderer
{
    // So that it neither sinks into the ground nor visibly floats.
    const float lift = 0.02f;

    static readonly Material plain = new(Shader.BuiltIn("Projection"));

    readonly Material own = new(Shader.BuiltIn("Projection"), "Area");

    /// <summary>Half the height of the shape; with the aspect ratio 1 also half its width.</summary>
    [Authored] public float OrthographicSize { get; set; } = 1;

    /// <summary>Width against height.</summary>
    [Authored] public float AspectRatio { get; set; } = 1;

    /// <summary>Ground that is farther away gets nothing.</summary>
    [Authored] public float FarClipPlane { get; set; } = 100;

    /// <summary>The height of the ground.</summary>
    [Authored] public float Ground { get; set; }

    public override Bounds Bounds => Bounds.Around(Middle, new Vector3(OrthographicSize * MathF.Max(1, AspectRatio) * 2, 0, OrthographicSize * MathF.Max(1, AspectRatio) * 2));

    Vector3 Middle
    {
        get
        {
            var (position, forward) = (Transform.Position, Transform.Forward);
            var way = MathF.Abs(forward.Y) < 0.01f ? 0 : (Ground - position.Y) / forward.Y;
            return (position + forward * way) with { Y = Ground + lift };
        }
    }

    internal override void Draw(View view, DrawList draws)
    {
        var material = SharedMaterial.OrNull() ?? plain;
        if (MathF.Abs(Transform.Position.Y - Ground) > FarClipPlane || OrthographicSize <= 0) return;
        var (up, right) = (Flat(Transform.Up) * OrthographicSize, Flat(Transform.Right) * (OrthographicSize * AspectRatio));
        var middle = Middle;
        var first = draws.Triangles.Indices.Length;
        draws.Triangles.AddQuad(middle, right, up, new Rect(0, 0, 1, 1), uint.MaxValue);
        // The disc beyond which nothing is painted is set under a name without the usual sign.
        own.Set("_Border", material.Get<Vector4>("border"));
        own.Set("_Aspect", AspectRatio);
        draws.AddTriangles(Place(view, middle) with { Material = material, Own = own, Order = Order - 1 }, first);
    }

    static Vector3 Flat(Vector3 direction) => (direction with { Y = 0 }).Normalized();
}
