/*
 * Turns each pair of points in Ends into a thin quad that faces the camera. Draw rebuilds the
 * quads from the current list on each call, so changes to Ends need no further step, and submits
 * them together as one draw.
 */
namespace Engine;

/// <summary>Draws thin lines between points of the world, each two of which are the ends of one. Tools outline things with it.</summary>
public sealed class WireRenderer : Renderer
{
    static readonly Material plain = new(Shader.BuiltIn("Particle"));

    /// <summary>In pixels, however far away.</summary>
    [Authored] public float Width { get; set; } = 1.5f;

    [Authored] public Color Color { get; set; } = Color.White;

    public List<Vector3> Ends { get; } = [];

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Empty;
            foreach (var end in Ends) bounds = bounds.Including(end);
            return bounds;
        }
    }

    internal override void Draw(View view, DrawList draws)
    {
        var triangles = draws.Triangles;
        var first = triangles.Indices.Length;
        // A last point without a partner is skipped: five points give two lines.
        for (var i = 0; i + 1 < Ends.Count; i += 2)
        {
            var (from, to) = (Ends[i], Ends[i + 1]);
            var corner = AddEnd(from, to - from);
            AddEnd(to, to - from);
            // The ends add two vertices each, so corner and corner + 1 lie at the start, and
            // corner + 2 and corner + 3 at the other end.
            triangles.AddTriangle(corner, corner + 1, corner + 3);
            triangles.AddTriangle(corner, corner + 3, corner + 2);
        }
        draws.AddTriangles(new Draw
        {
            Material = SharedMaterial.OrNull() ?? plain,
            Texture = Texture.White,
            SortingLayer = SortingLayers.Number(SortingLayer),
            Order = SortingOrder,
        }, first);

        int AddEnd(Vector3 point, Vector3 way)
        {
            // Perpendicular to both the line and the direction of sight. The width is converted at
            // each end's own distance: at 100 pixels per unit, 1.5 pixels become 0.0075 units to
            // each side.
            var across = Vector3.Cross(way, point - view.Eye).Normalized() * Width / 2 / view.PixelsAt(view.DistanceTo(point));
            var corner = triangles.AddVertex(point - across, Vector2.Zero, Color.ToBytes());
            triangles.AddVertex(point + across, Vector2.One, Color.ToBytes());
            return corner;
        }
    }
}
