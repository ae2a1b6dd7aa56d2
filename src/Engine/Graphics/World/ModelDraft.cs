namespace Engine;

/// <summary>What a model consists of, as whoever makes models puts it together. It becomes a template with meshes, materials and joints.</summary>
public sealed class ModelDraft
{
    /// <summary>The objects, each after its parent; the first one is the model itself.</summary>
    public List<Node> Nodes { get; } = [];

    public List<Surface> Surfaces { get; } = [];

    /// <summary>Whether clips may move it; the game says which.</summary>
    public bool IsAnimated { get; init; }

    /// <summary>What hangs loosely: hair, a cape.</summary>
    public List<Spring> Springs { get; } = [];

    /// <summary>What those keep out of: hips, a back.</summary>
    public List<Solid> Solids { get; } = [];

    /// <summary>What else lives on it: nodes, and components by their names, as in templates.</summary>
    public List<(int Node, string Component)> Extras { get; } = [];

    /// <param name="Place">In the space of the parent.</param>
    public readonly record struct Node(string Name, int Parent, Vector3 Place, Quaternion Turn, float Scale);

    /// <summary>A node that trails behind with all below it.</summary>
    /// <param name="End">Where the last node ends, in its own space.</param>
    /// <param name="Softness">From 0, which hardly gives way, to 1, which hangs like a rag.</param>
    public readonly record struct Spring(int Node, Vector3 End, float Softness);

    /// <summary>An upright capsule that moves with a node.</summary>
    /// <param name="Middle">In the node's own space.</param>
    public readonly record struct Solid(int Node, Vector3 Middle, float Radius, float Height);

    /// <summary>A shape at a node, finest first.</summary>
    /// <param name="Material">The key of its material after the model's own name: "_face.mat".</param>
    /// <param name="Bones">The nodes that carry it, in the order in which it numbers them; none for a stiff shape.</param>
    public sealed record Surface(int Node, string Material, int[] Bones, (MeshVertex[] Vertices, int[] Indices)[] Levels)
    {
        public bool CastsShadows { get; init; } = true;

        internal Mesh MakeMesh(string name, params Matrix4x4[] inverseBinds)
        {
            Mesh? mesh = null;
            for (var i = Levels.Length - 1; i >= 0; i--) mesh = new Mesh(name, Levels[i].Vertices, Levels[i].Indices) { InverseBinds = inverseBinds, Coarse = mesh };
            return mesh!;
        }
    }

    /// <param name="materials">One for each surface.</param>
    public SceneObject Build(string name, IReadOnlyList<Material?> materials)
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
        for (var i = 0; i < Surfaces.Count; i++) Build(Surfaces[i], objects, materials[i]);
        // Before the joints, so that the first renderer found is the body and not what it holds.
        for (var i = Surfaces.Count - 1; i >= 0; i--) objects[Surfaces[i].Node].Transform.MoveToFirst();
        var solids = Solids.ConvertAll(solid =>
        {
            var collider = objects[solid.Node].Add<SpringCollider>();
            (collider.Center, collider.Radius, collider.Height) = (solid.Middle, solid.Radius, solid.Height);
            return collider;
        });
        foreach (var spring in Springs)
        {
            var bone = objects[1].Add<SpringBone>();
            (bone.Root, bone.EndOffset, bone.Softness) = (objects[spring.Node].Transform, spring.End, spring.Softness);
            // So heavy that hair falls from a bowed head although the springs hold it.
            (bone.Damping, bone.Gravity) = (0.2f, new Vector3(0, -45, 0));
            // A skirt lies round the legs from the beginning.
            var last = bone.Root;
            while (last.Children.Count > 0) last = last.Children[0];
            bone.Colliders = solids.FindAll(solid => !solid.Contains(last.ToWorld(spring.End)));
            bone.GravityAtRest = Vector3.Transform(bone.Gravity, Quaternion.Conjugate(bone.Root.Rotation));
        }
        if (IsAnimated) objects[1].Add<Animator>();
        foreach (var (node, component) in Extras) objects[node].Add(AuthoredTypes.Find(component, typeof(Component), out var problem) ?? throw new ContentException($"{name}: {problem}"));
        return objects[0];
    }

    void Build(Surface surface, SceneObject[] objects, Material? material)
    {
        var node = objects[surface.Node];
        var mesh = surface.MakeMesh($"{objects[0].Name} {node.Name}", Array.ConvertAll(surface.Bones, InverseBind));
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
