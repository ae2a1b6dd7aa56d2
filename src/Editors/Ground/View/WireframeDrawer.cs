/*
 * Reads the collider and the mesh renderer of its own object and draws them as strips of straight
 * lines for the cameras listed by name. OnLateUpdate first calls Look, which copies the current
 * shape into the fields, and then draws from these fields, once per matching camera. The two flags
 * choose what is drawn, and Look switches a flag off if it finds nothing to draw for it. Boxes,
 * spheres and capsules are built from points that are already scaled, in a frame without scale,
 * while meshes use the full world matrix. All shapes end in DrawStrip, which joins neighbouring
 * points.
 */
namespace RTE;

/// <summary>
/// Draws the outline of the object's collider and, if requested, the triangles of its mesh. The materials define the appearance of the lines. Nothing in the
/// game uses it.
/// </summary>
public sealed class WireframeDrawer : Component
{
    public enum WireframeType { NOTHING, BOX, CAPSULE, SPHERE, MESH }

    /// <summary>
    /// InitColliderWireframe casts the capsule's direction number to this type, so the order of the
    /// members matters: 0 is X, 1 is Y and 2 is Z.
    /// </summary>
    public enum AxisDirection { X_AXIS, Y_AXIS, Z_AXIS }

    /// <summary>
    /// Number of segments in a full circle, so 36 gives steps of 10 degrees. It must be even,
    /// because a capsule's outline uses half of it for each rounded end.
    /// </summary>
    const int circlePrecise = 36;

    static readonly string[] cameras = ["EditorCamera", "Main Camera"];
    /// <summary>
    /// Pairs of indices into the corners that DrawBox builds: four edges of the lower face, four of
    /// the upper face, then four that join corner i to corner i + 4. The order of the corners there
    /// must match.
    /// </summary>
    static readonly (int, int)[] edges = [(0, 1), (1, 2), (2, 3), (3, 0), (4, 5), (5, 6), (6, 7), (7, 4), (0, 4), (1, 5), (2, 6), (3, 7)];

    public bool DrawColliderOn;
    public bool DrawMeshOn;
    public Material? ColliderWireframeMaterial;
    public Material? MeshWireframeMaterial;
    WireframeType colliderType;
    Vector3 colliderCenter;
    Vector3 colliderSize;
    float colliderRadius;
    float colliderHeight;
    AxisDirection colliderAxisDirection;
    Mesh? colliderMesh;
    WireframeType meshType;
    Mesh? wireframeMesh;

    protected override void OnStarted()
    {
        DrawColliderOn = true;
        // Copy the materials, so that changes here do not affect other objects.
        ColliderWireframeMaterial = ColliderWireframeMaterial?.Copy();
        MeshWireframeMaterial = MeshWireframeMaterial?.Copy();
    }

    protected override void OnEnabled() => Look();

    protected override void OnDisabled() => ClearWireframeData();

    protected override void OnLateUpdate()
    {
        // Reading the shape again before drawing picks up a collider or mesh that was changed,
        // replaced or removed. It must come before the check of the flags, because it can switch
        // them off.
        Look();
        if (!DrawColliderOn && !DrawMeshOn) return;
        foreach (var camera in Scenes.FindAll<Camera>())
        {
            if (Array.IndexOf(cameras, camera.Object.Name) < 0) continue;
            if (DrawColliderOn) DrawColliderWireframe(camera);
            if (DrawMeshOn && meshType == WireframeType.MESH) DrawMesh(Transform, MeshWireframeMaterial, wireframeMesh!, camera);
        }
    }

    void Look()
    {
        if (DrawColliderOn)
        {
            CheckColliderType();
            InitColliderWireframe();
        }
        if (DrawMeshOn) CheckMesh();
    }

    /// <summary>
    /// The first match wins, in the order box, capsule, sphere, mesh, so an object with several
    /// colliders shows one shape. A mesh collider without a mesh counts as nothing.
    /// </summary>
    void CheckColliderType()
    {
        colliderType = Get<BoxCollider>() is not null ? WireframeType.BOX
            : Get<CapsuleCollider>() is not null ? WireframeType.CAPSULE
            : Get<SphereCollider>() is not null ? WireframeType.SPHERE
            : Get<MeshCollider>()?.Mesh.OrNull() is not null ? WireframeType.MESH : WireframeType.NOTHING;
        // Once off, the flag stays off even if a collider is added later, because Look skips this
        // check until other code sets the flag again.
        if (colliderType == WireframeType.NOTHING) DrawColliderOn = false;
    }

    /// <summary>
    /// Relies on the type that CheckColliderType has just set. Fields that the current shape does
    /// not use keep their old values, and DrawColliderWireframe does not pass them on for that
    /// shape.
    /// </summary>
    void InitColliderWireframe()
    {
        switch (colliderType)
        {
            case WireframeType.BOX when Get<BoxCollider>() is { } box:
                (colliderCenter, colliderSize) = (box.Center, box.Size);
                break;
            case WireframeType.CAPSULE when Get<CapsuleCollider>() is { } capsule:
                (colliderCenter, colliderRadius, colliderHeight, colliderAxisDirection) = (capsule.Center, capsule.Radius, capsule.Height, (AxisDirection)capsule.Direction);
                break;
            case WireframeType.SPHERE when Get<SphereCollider>() is { } sphere:
                (colliderCenter, colliderRadius) = (sphere.Center, sphere.Radius);
                break;
            case WireframeType.MESH:
                colliderMesh = Get<MeshCollider>()!.Mesh;
                break;
        }
    }

    void CheckMesh()
    {
        wireframeMesh = Get<MeshRenderer>()?.Mesh.OrNull();
        meshType = wireframeMesh is null ? WireframeType.NOTHING : WireframeType.MESH;
        if (wireframeMesh is null) DrawMeshOn = false;
    }

    void ClearWireframeData()
    {
        (colliderType, colliderCenter, colliderSize, colliderRadius, colliderHeight) = (WireframeType.NOTHING, default, default, 0, 0);
        (colliderAxisDirection, colliderMesh, wireframeMesh) = (AxisDirection.X_AXIS, null, null);
    }

    void DrawColliderWireframe(Camera camera)
    {
        switch (colliderType)
        {
            case WireframeType.BOX: DrawBox(Transform, ColliderWireframeMaterial, colliderCenter, colliderSize, camera); break;
            case WireframeType.CAPSULE: DrawCapsule(Transform, ColliderWireframeMaterial, colliderCenter, colliderRadius, colliderHeight, colliderAxisDirection, camera); break;
            case WireframeType.SPHERE: DrawSphere(Transform, ColliderWireframeMaterial, colliderCenter, colliderRadius, camera); break;
            case WireframeType.MESH: DrawMesh(Transform, ColliderWireframeMaterial, colliderMesh!, camera); break;
        }
    }

    static void DrawBox(Transform place, Material? material, Vector3 center, Vector3 size, Camera camera)
    {
        var half = place.WorldScale * size / 2;
        // The lower four corners come first, then the upper four in the same order around the box.
        // With half = (1, 2, 3), corner 0 is (-1, -2, -3) and corner 6 is (1, 2, 3).
        Vector3[] corners = [.. from up in (int[])[-1, 1] from corner in (Vector3[])[new(-1, up, -1), new(1, up, -1), new(1, up, 1), new(-1, up, 1)] select corner * half];
        foreach (var (from, to) in edges) DrawStrip([corners[from], corners[to]], FrameOf(place, center), material, camera);
    }

    static void DrawSphere(Transform place, Material? material, Vector3 center, float radius, Camera camera)
    {
        var scale = Vector3.Abs(place.WorldScale);
        // A sphere stays round under uneven scale by using the largest factor: radius 0.5 with
        // scale (1, -3, 2) gives 1.5.
        var r = radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        var frame = FrameOf(place, center);
        DrawStrip(Circle(static (sin, cos) => new Vector3(0, sin, cos), r), frame, material, camera);
        DrawStrip(Circle(static (sin, cos) => new Vector3(sin, 0, cos), r), frame, material, camera);
        DrawStrip(Circle(static (sin, cos) => new Vector3(sin, cos, 0), r), frame, material, camera);

        // Draw the edge of the sphere as the camera sees it.
        var middle = frame.Translation;
        var toEye = camera.Transform.Position - middle;
        var far = toEye.Length();
        // From inside or on the sphere no edge is visible, and the square root below would get a
        // negative number for an eye inside it.
        if (far <= r) return;
        // The visible edge is a circle nearer to the eye than the centre, by r * r / far. With r =
        // 3 and far = 5 it is shifted by 1.8 and has the radius 2.4. The circle is built around
        // the X axis, so that axis is turned towards the eye first.
        var outline = Matrix4x4.CreateFromQuaternion(Angles.RotationBetween(Vector3.UnitX, toEye)) * Matrix4x4.CreateTranslation(middle + toEye * (r * r / far / far));
        DrawStrip(Circle(static (sin, cos) => new Vector3(0, sin, cos), MathF.Sqrt(r * r - r * r * r * r / far / far)), outline, material, camera);
    }

    static void DrawCapsule(Transform place, Material? material, Vector3 center, float radius, float height, AxisDirection axis, Camera camera)
    {
        var scale = Vector3.Abs(place.WorldScale);
        var (along, across) = axis switch
        {
            AxisDirection.X_AXIS => (scale.X, MathF.Max(scale.Y, scale.Z)),
            AxisDirection.Y_AXIS => (scale.Y, MathF.Max(scale.X, scale.Z)),
            _ => (scale.Z, MathF.Max(scale.X, scale.Y)),
        };
        // The capsule is built along the X axis and then turned onto its own axis. Its two ends
        // are alike, so the sign of the turn does not matter.
        var turn = axis switch
        {
            AxisDirection.X_AXIS => Quaternion.Identity,
            AxisDirection.Y_AXIS => Angles.AroundAxis(Vector3.UnitZ, 90),
            _ => Angles.AroundAxis(Vector3.UnitY, 90),
        };
        var r = radius * across;
        // Half the length of the straight part, without the rounded ends: radius 0.5 and height 2
        // at scale 1 give 0.5. If the height is less than the diameter, the result is 0 and the
        // capsule becomes a sphere.
        var half = MathF.Max(height * along - 2 * r, 0) / 2;
        var frame = Matrix4x4.CreateFromQuaternion(turn) * FrameOf(place, center);
        // Circle multiplies the whole point by r, so the offset along the axis is divided by r
        // beforehand.
        foreach (var end in (float[])[half, -half]) DrawStrip(Circle((sin, cos) => new Vector3(end / r, sin, cos), r), frame, material, camera);
        DrawStrip(Outline(static (sin, cos) => new Vector3(sin, cos, 0)), frame, material, camera);
        DrawStrip(Outline(static (sin, cos) => new Vector3(sin, 0, cos)), frame, material, camera);

        // Yields one closed strip: the half circle at the positive end, then the one at the
        // negative end. The straight sides appear because DrawStrip joins the last point of one
        // half circle to the first of the next, and the final point returns to the start.
        IEnumerable<Vector3> Outline(Func<float, float, Vector3> at)
        {
            foreach (var side in (int[])[1, -1])
                for (var i = 0; i <= circlePrecise / 2; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / circlePrecise);
                    yield return new Vector3(side * half, 0, 0) + at(side * sin, side * cos) * r;
                }
            yield return new Vector3(half, 0, 0) + at(0, 1) * r;
        }
    }

    static void DrawMesh(Transform place, Material? material, Mesh mesh, Camera camera)
    {
        var vertices = mesh.Vertices;
        var triangles = mesh.Indices;
        var count = triangles.Length > 0 ? triangles.Length : vertices.Length;
        // Without indices, each three vertices in a row form a triangle. An incomplete triangle at
        // the end is skipped: a count of 7 gives two triangles.
        for (var i = 0; i + 2 < count; i += 3)
        {
            var (a, b, c) = triangles.Length > 0 ? (triangles[i], triangles[i + 1], triangles[i + 2]) : (i, i + 1, i + 2);
            // The first corner is repeated to close the triangle. Vertices are not scaled yet, so
            // the world matrix is used here instead of FrameOf.
            DrawStrip([vertices[a].Position, vertices[b].Position, vertices[c].Position, vertices[a].Position], place.World, material, camera);
        }
    }

    static IEnumerable<Vector3> Circle(Func<float, float, Vector3> at, float radius)
    {
        // The end is included, so the 37th point falls on the first one and closes the circle.
        for (var i = 0; i <= circlePrecise; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / circlePrecise);
            yield return at(sin, cos) * radius;
        }
    }

    /// <summary>Returns the rotation and the centre of a collider in the world, without its scale. The corners of the outline are already scaled.</summary>
    static Matrix4x4 FrameOf(Transform place, Vector3 center)
        => Matrix4x4.CreateFromQuaternion(place.Rotation) * Matrix4x4.CreateTranslation(place.ToWorld(center));

    /// <summary>
    /// Draws one line fewer than there are points, since the first point only sets the start.
    /// Without a material nothing is drawn.
    /// </summary>
    static void DrawStrip(IEnumerable<Vector3> points, in Matrix4x4 frame, Material? material, Camera camera)
    {
        if (material is null) return;
        Vector3? before = null;
        foreach (var point in points)
        {
            var at = Vector3.Transform(point, frame);
            if (before is { } from) TemporaryShapes.Line(from, at, material, camera);
            before = at;
        }
    }
}
