namespace Engine;

/// <summary>What a model consists of, as whoever makes models puts it together. It becomes a template with meshes, materials and joints.</summary>
public sealed class ModelDraft
{
    /// <summary>The objects, each after its parent; the first one is the model itself.</summary>
    public List<Node> Nodes { get; } = [];

    public List<Picture> Pictures { get; } = [];

    public List<Surface> Surfaces { get; } = [];

    /// <summary>What hangs loosely: hair, a cape.</summary>
    public List<Spring> Springs { get; } = [];

    /// <param name="Place">In the space of the parent.</param>
    public readonly record struct Node(string Name, int Parent, Vector3 Place, Quaternion Turn, float Scale);

    /// <param name="Pixels">Four bytes a pixel, the colours multiplied by the opacity.</param>
    public sealed record Picture(string Name, int Width, int Height, byte[] Pixels);

    /// <summary>A node that trails behind with all below it.</summary>
    /// <param name="End">Where the last node ends, in its own space.</param>
    public readonly record struct Spring(int Node, Vector3 End, float Elasticity, float Stiffness);

    /// <summary>A shape at a node, finest first.</summary>
    /// <param name="Shader">One that the engine brings along.</param>
    /// <param name="Picture">Laid over the colours of the shape; -1 for none.</param>
    /// <param name="Bones">The nodes that carry it, in the order in which it numbers them; none for a stiff shape.</param>
    public sealed record Surface(int Node, string Shader, int Picture, int[] Bones, (MeshVertex[] Vertices, int[] Indices)[] Levels)
    {
        /// <summary>Further values of the material, by name.</summary>
        public Dictionary<string, Vector4> Values { get; init; } = [];

        public bool CastsShadows { get; init; } = true;
    }

    public SceneObject Build(string name)
    {
        var objects = new SceneObject[Nodes.Count];
        for (var i = 0; i < objects.Length; i++)
        {
            var node = Nodes[i];
            var made = objects[i] = SceneObject.Unplaced(i == 0 ? name : node.Name);
            if (node.Parent >= 0) made.Transform.SetParent(objects[node.Parent].Transform, keepWorld: false);
            made.Transform.LocalPosition = node.Place;
            made.Transform.LocalRotation = node.Turn;
            made.Transform.LocalScale = new Vector3(node.Scale);
        }
        var textures = Pictures.ConvertAll(picture => new Texture($"{name} {picture.Name}", picture.Width, picture.Height, picture.Pixels) { HasMipmaps = true, Repeats = true });
        foreach (var surface in Surfaces) Build(surface, objects, textures);
        foreach (var spring in Springs)
        {
            var bone = objects[0].Add<SpringBone>();
            (bone.Root, bone.EndOffset, bone.Elasticity, bone.Stiffness) = (objects[spring.Node].Transform, spring.End, spring.Elasticity, spring.Stiffness);
            (bone.Damping, bone.Gravity) = (0.14f, new Vector3(0, -9.8f, 0));
        }
        // Clips move what has bones; the game says which.
        if (Surfaces.Exists(surface => surface.Bones.Length > 0)) objects[1].Add<Animator>();
        return objects[0];
    }

    void Build(Surface surface, SceneObject[] objects, List<Texture> textures)
    {
        var node = objects[surface.Node];
        var name = $"{objects[0].Name} {node.Name}";
        var material = new Material(Shader.BuiltIn(surface.Shader), name);
        if (surface.Picture >= 0) material.Set("_Diffuse", textures[surface.Picture]);
        foreach (var (key, value) in surface.Values) material.Set(key, value);

        Mesh? mesh = null;
        var inverseBinds = Array.ConvertAll(surface.Bones, InverseBind);
        for (var i = surface.Levels.Length - 1; i >= 0; i--)
            mesh = new Mesh(name, surface.Levels[i].Vertices, surface.Levels[i].Indices) { InverseBinds = inverseBinds, Coarse = mesh };

        ModelRenderer renderer = surface.Bones.Length > 0 ? node.Add<SkinnedMeshRenderer>() : node.Add<MeshRenderer>();
        if (renderer is SkinnedMeshRenderer skinned) skinned.Bones = Array.ConvertAll(surface.Bones, bone => objects[bone].Transform);
        (renderer.Mesh, renderer.SharedMaterial, renderer.CastsShadows) = (mesh, material, surface.CastsShadows);
    }

    /// <summary>Shapes are made around the joints at rest; the model's own scale comes on top.</summary>
    Matrix4x4 InverseBind(int bone)
    {
        var place = Matrix4x4.Identity;
        for (var i = bone; i > 0; i = Nodes[i].Parent) place *= Matrix4x4.CreateFromQuaternion(Nodes[i].Turn) * Matrix4x4.CreateTranslation(Nodes[i].Place);
        Matrix4x4.Invert(place, out var inverse);
        return inverse;
    }
}
