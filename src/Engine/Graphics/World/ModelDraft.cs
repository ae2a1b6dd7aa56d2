namespace Engine;

/// <summary>What a model file holds. Whoever makes models fills one; the reader makes objects of it.</summary>
public sealed class ModelDraft
{
    /// <summary>The objects, each after its parent; the first one is the model itself.</summary>
    public List<Node> Nodes { get; } = [];

    public List<Picture> Pictures { get; } = [];

    public List<Surface> Surfaces { get; } = [];

    /// <param name="Place">In the space of the parent.</param>
    public readonly record struct Node(string Name, int Parent, Vector3 Place, Quaternion Turn, float Scale);

    /// <param name="Pixels">Four bytes a pixel, the colours multiplied by the opacity.</param>
    public sealed record Picture(string Name, int Width, int Height, byte[] Pixels);

    /// <summary>A shape at a node, finest first.</summary>
    /// <param name="Picture">Laid over the colours of the shape; -1 for none.</param>
    /// <param name="Bones">The nodes that carry it, in the order in which it numbers them; none for a stiff shape.</param>
    public sealed record Surface(int Node, string Shader, int Picture, int[] Bones, (MeshVertex[] Vertices, int[] Indices)[] Levels)
    {
        /// <summary>Further values of the material, by name.</summary>
        public Dictionary<string, Vector4> Values { get; init; } = [];

        public bool CastsShadows { get; init; } = true;
    }
}
