namespace Engine;

/// <summary>The shape of pictures that stand elsewhere and need not be seen, for a mask whose opening moves by itself. They share a texture.</summary>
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
            var place = shape.Transform.World * toLocal;
            foreach (ref var vertex in triangles.EditableVertices[first..]) vertex.Position = Vector3.Transform(vertex.Position, place);
        }
    }

    // They may move in every frame.
    protected override void OnLateUpdate() => MarkChanged();
}
