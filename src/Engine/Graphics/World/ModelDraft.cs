namespace Engine;

/// <summary>Data of a model: joints, meshes and physics. The baker creates it, and <see cref="Build"/> turns it into a template.</summary>
public sealed class ModelDraft
{
    /// <summary>The objects of the model. Parents come before their children; the first node is the model itself.</summary>
    public List<Node> Nodes { get; } = [];

    public List<Surface> Surfaces { get; } = [];

    /// <summary>True to add an <see cref="Animator"/>.</summary>
    public bool IsAnimated { get; init; }

    /// <summary>Parts that swing, such as hair or a cape.</summary>
    public List<Spring> Springs { get; } = [];

    /// <summary>Obstacles for the swinging parts, such as the hips or the back.</summary>
    public List<Solid> Solids { get; } = [];

    /// <summary>Additional components: the index of a node and the name of the component, as in templates.</summary>
    public List<(int Node, string Component)> Extras { get; } = [];

    /// <summary>An object of the model.</summary>
    /// <param name="Parent">Index of the parent in <see cref="Nodes"/>; -1 for the model itself.</param>
    /// <param name="Place">Position relative to the parent.</param>
    /// <param name="Turn">Rotation relative to the parent.</param>
    public readonly record struct Node(string Name, int Parent, Vector3 Place, Quaternion Turn, float Scale);

    /// <summary>A node that swings with all its children. See <see cref="SpringBone"/>.</summary>
    /// <param name="End">Position of the tip of the swinging part, relative to the last of these children.</param>
    /// <param name="Softness">From 0 (almost rigid) to 1 (hangs freely).</param>
    public readonly record struct Spring(int Node, Vector3 End, float Softness);

    /// <summary>An upright capsule that moves with a node. The swinging parts cannot pass through it.</summary>
    /// <param name="Middle">Position of its center, relative to the node.</param>
    public readonly record struct Solid(int Node, Vector3 Middle, float Radius, float Height);

    /// <summary>A mesh of the model.</summary>
    /// <param name="Material">Suffix of the material's key after the name of the model, such as "_face.mat".</param>
    /// <param name="Bones">Indices of the nodes that are its joints; empty for a rigid mesh.</param>
    /// <param name="Levels">Levels of detail, the finest first.</param>
    public sealed record Surface(int Node, string Material, int[] Bones, (MeshVertex[] Vertices, int[] Indices)[] Levels)
    {
        public bool CastsShadows { get; init; } = true;

        internal Mesh MakeMesh(string name, params Matrix4x4[] inverseBinds)
        {
            Mesh? mesh = null;
            for (var i = Levels.Length - 1; i >= 0; i--) mesh = new Mesh(name, Levels[i].Vertices, Levels[i].Indices) { InverseBinds = inverseBinds, CoarserMesh = mesh };
            return mesh!;
        }
    }

    /// <summary>Creates the objects of the model and returns the first one.</summary>
    /// <param name="materials">One material for each surface; null for none.</param>
    public SceneObject Build(string name, IReadOnlyList<Material?> materials)
    {
        var objects = new SceneObject[Nodes.Count];
        for (var i = 0; i < objects.Length; i++)
        {
            var node = Nodes[i];
            var sceneObject = objects[i] = SceneObject.Unplaced(i == 0 ? name : node.Name);
            if (node.Parent >= 0) sceneObject.Transform.SetParent(objects[node.Parent].Transform, keepWorld: false);
            sceneObject.Transform.LocalPosition = node.Place;
            sceneObject.Transform.LocalRotation = node.Turn;
            sceneObject.Transform.LocalScale = new Vector3(node.Scale);
        }
        for (var i = 0; i < Surfaces.Count; i++) Build(Surfaces[i], objects, materials[i]);
        // Move the meshes before the joints. A search for the first renderer then finds the body, not an object in a hand.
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
            // Use a strong gravity. Long hair then falls to the side when the character lowers its head, although the springs hold it.
            (bone.Damping, bone.Gravity) = (0.2f, new Vector3(0, -45, 0));
            // Ignore a collider if it already contains the end of the swinging part in the rest pose. For example, the colliders of the legs contain the end of
            // a skirt.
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

    /// <summary>Returns the matrix from the space of the model to the space of a joint in the rest pose. It ignores the scale of the model.</summary>
    Matrix4x4 InverseBind(int bone)
    {
        var matrix = Matrix4x4.Identity;
        for (var i = bone; i > 0; i = Nodes[i].Parent) matrix *= Matrix4x4.CreateFromQuaternion(Nodes[i].Turn) * Matrix4x4.CreateTranslation(Nodes[i].Place);
        Matrix4x4.Invert(matrix, out var inverse);
        return inverse;
    }
}
