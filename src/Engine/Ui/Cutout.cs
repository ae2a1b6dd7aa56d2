namespace Engine;

/// <summary>
/// Combines the shapes of several images elsewhere in the UI, which may be invisible. Used for a mask with moving openings. All images must use the same
/// texture.
/// </summary>
public sealed class Cutout : Graphic
{
    [Authored] public List<Image> Shapes { get; set; } = [];

    public override Texture? Texture => Shapes.FirstOrDefault()?.Texture;

    public override void Build(TriangleList triangles)
    {
        Matrix4x4.Invert(Transform.World, out var toLocal);
        foreach (var shape in Shapes)
        {
            var first = triangles.Vertices.Length;
            shape.Build(triangles);
            var shapeToLocal = shape.Transform.World * toLocal;
            foreach (ref var vertex in triangles.EditableVertices[first..]) vertex.Position = Vector3.Transform(vertex.Position, shapeToLocal);
        }
    }

    // Rebuild the triangles in every frame, because the images may move.
    protected override void OnLateUpdate() => MarkChanged();
}
