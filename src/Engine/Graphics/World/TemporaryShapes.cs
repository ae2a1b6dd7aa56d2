namespace Engine;

/// <summary>Shows meshes and lines for one frame, without objects in the scene. Editors mark edited objects in this way.</summary>
public static class TemporaryShapes
{
    const float LinePixels = 2;

    static readonly Material defaultMaterial = new(Shader.BuiltIn("Particle"));
    static readonly List<(Mesh Mesh, Material Material, int Layer, Material Pose)> meshes = [];
    static readonly List<(Vector3 From, Vector3 To, Color Color, int Layer, Material Material, Camera? Only, float Pixels)> lines = [];

    static int frame;

    public static void Draw(Mesh mesh, Material material, Vector3 position, Quaternion rotation, int layer = 0)
        => Draw(mesh, material, Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position), layer);

    public static void Draw(Mesh mesh, Material material, in Matrix4x4 world, int layer = 0)
    {
        Begin();
        var pose = new Material(material.Shader, "Pose");
        pose.Set("_Bones", [world.M11, world.M21, world.M31, world.M41, world.M12, world.M22, world.M32, world.M42, world.M13, world.M23, world.M33, world.M43]);
        meshes.Add((mesh, material, layer, pose));
    }

    /// <summary>Shows a line between two points in the world for one frame.</summary>
    /// <param name="only">The only camera that shows the line; null for all cameras.</param>
    /// <param name="pixels">Width of the line in pixels, at any distance.</param>
    public static void Line(Vector3 from, Vector3 to, Color color, int layer = 0, Camera? only = null, float pixels = LinePixels) => Add(from, to, color, layer, defaultMaterial, only, pixels);

    /// <summary>Shows a line between two points in the world for one frame, with its own material and only for one camera.</summary>
    public static void Line(Vector3 from, Vector3 to, Material material, Camera only) => Add(from, to, Color.White, 0, material, only);

    internal static bool IsEmpty => meshes.Count + lines.Count == 0;

    /// <summary>Number of lines in this frame.</summary>
    internal static int LineCount => frame == Clock.Frame ? lines.Count : 0;

    internal static void AddTo(View view, DrawList draws, Camera camera)
    {
        var mask = camera.Mask;
        foreach (var (mesh, material, layer, pose) in meshes)
            if (Layers.Includes(mask, layer) && !mesh.IsDestroyed) draws.Add(new Draw { Mesh = mesh.GpuMesh, IndexCount = mesh.GpuMesh.IndexCount, Material = material, Overrides = pose });
        var first = draws.Triangles.Indices.Length;
        var lastMaterial = defaultMaterial;
        foreach (var (from, to, color, layer, material, only, pixels) in lines)
        {
            if (!Layers.Includes(mask, layer) || only is not null && only != camera) continue;
            if (material != lastMaterial) AddLines();
            lastMaterial = material;
            AddLine(draws.Triangles, view, from, to, color.ToBytes(), pixels);
        }
        AddLines();

        void AddLines()
        {
            if (draws.Triangles.Indices.Length > first) draws.AddTriangles(new Draw { Material = lastMaterial, Texture = Texture.White }, first);
            first = draws.Triangles.Indices.Length;
        }
    }

    internal static void Clear()
    {
        meshes.Clear();
        lines.Clear();
    }

    static void Add(Vector3 from, Vector3 to, Color color, int layer, Material material, Camera? only, float pixels = LinePixels)
    {
        Begin();
        lines.Add((from, to, color, layer, material, only, pixels));
    }

    /// <summary>Remove shapes of an earlier frame that was not rendered.</summary>
    static void Begin()
    {
        if (frame != Clock.Frame) Clear();
        frame = Clock.Frame;
    }

    static void AddLine(TriangleList triangles, View view, Vector3 from, Vector3 to, uint color, float pixels)
    {
        var sideways = Vector3.Cross(to - from, from - view.Eye).Normalized();
        var corner = triangles.AddVertex(from - Half(from), default, color);
        triangles.AddVertex(from + Half(from), default, color);
        triangles.AddVertex(to + Half(to), default, color);
        triangles.AddVertex(to - Half(to), default, color);
        triangles.AddQuadIndices(corner);

        Vector3 Half(Vector3 point) => sideways * (pixels / 2 / view.GetPixelsPerUnit(view.DistanceTo(point)));
    }
}
