namespace Kelto.Editors;

/// <summary>
/// Handles to move or turn an object: three arrows or three rings. Their size on the screen does not depend on the distance of the object:
/// <c>handles.SetTarget(chosen); handles.Moved = rows.Refresh;</c> The component belongs to the tool's canvas, behind everything else.
/// </summary>
public sealed class AxisDrag : Graphic
{
    const float Length = 150;
    const float Width = 6;
    const float DarkWidth = 12;
    const float Reach = 14;
    const float Tip = 24;
    const float RingShare = 0.8f;
    const int RingCorners = 48;

    static readonly (Vector3 Way, Color Color)[] axes =
        [(Vector3.UnitX, Color.Parse("#ec5f46")), (Vector3.UnitY, Color.Parse("#79c860")), (Vector3.UnitZ, Color.Parse("#5b9df0"))];
    static readonly Color dark = Color.Parse("#120d1b99");
    static readonly Color held = Color.Parse("#fbf1dc");

    /// <summary>Points of each handle on the canvas: start and end of an arrow, or the corners of a ring. Null if no handles are visible.</summary>
    Vector2[][]? seen;
    Transform? dragTarget;
    int axis = -1;
    Vector2 dragOrigin;
    Vector3 dragDirection;
    Vector3 prevPosition;
    Quaternion prevRotation;

    /// <summary>True if the handles point along the axes of the world, false if they point along those of the object.</summary>
    [Authored] public bool lockOnWorldSpace = true;

    /// <summary>True to hide the vertical arrow, so that the object stays on the ground.</summary>
    [Authored] public bool staysOnGround;

    /// <summary>True for rings that turn the object, false for arrows that move it.</summary>
    public bool Turns { get; set; }

    /// <summary>Called while the author moves or turns the object.</summary>
    public Action? Moved { get; set; }

    /// <summary>True while the author drags a handle. The tool must not select the object below the pointer then.</summary>
    public bool ImHit => axis >= 0;

    public override Texture? Texture => Texture.White;

    /// <summary>Sets the object that the handles move or turn. Null hides the handles.</summary>
    public void SetTarget(SceneObject? target) => (dragTarget, axis) = (target?.Transform, -1);

    public override void Build(TriangleList triangles)
    {
        if (seen is null) return;
        foreach (var line in seen) AddLine(triangles, line, DarkWidth, dark);
        foreach (var (i, line) in seen.Index()) AddLine(triangles, line, Width, i == axis ? held : axes[i].Color);
    }

    protected override void OnCreated() => TakesHits = false;

    protected override void OnUpdate()
    {
        if (dragTarget.OrNull() is not { } target || Camera.Main is not { } camera || Questions.AreOpen || !Input.IsDown(Key.MouseLeft))
        {
            if (ImHit) MarkChanged();
            axis = -1;
            return;
        }
        if (Input.WasPressed(Key.MouseLeft)) Take(target);
        else if (!ImHit) return;
        else if (Turns) Turn(target, camera);
        else Move(target, camera);
    }

    /// <summary>Updates the handles if the camera or the object has moved.</summary>
    protected override void OnLateUpdate()
    {
        var now = FindLines();
        if (now is null ? seen is null : seen?.Zip(now).All(static pair => pair.First.SequenceEqual(pair.Second)) == true) return;
        seen = now;
        MarkChanged();
    }

    void Take(Transform target)
    {
        if (Hits.First(Input.Pointer) is not null || FindLines() is not { } lines || Input.IsDown(Key.LeftAlt) || Input.IsDown(Key.RightAlt)) return;
        var (nearest, distance) = lines.Select((line, i) => (i, DistanceTo(line, PointerOnCanvas))).MinBy(static found => found.Item2);
        if (distance > Reach) return;
        axis = nearest;
        dragOrigin = Input.Pointer;
        dragDirection = WayOf(target, nearest);
        prevPosition = target.Position;
        prevRotation = target.Rotation;
        MarkChanged();
    }

    /// <summary>Moves the object along the axis. The handle follows the pointer on the screen.</summary>
    void Move(Transform target, Camera camera)
    {
        var along = ToVector2(camera.WorldToScreen(prevPosition + dragDirection) - camera.WorldToScreen(prevPosition));
        // If the axis points towards the camera, it has almost no length on the screen. The object could jump far away, so do not move it.
        if (along.LengthSquared() < 4) return;
        target.Position = prevPosition + dragDirection * (Vector2.Dot(Input.Pointer - dragOrigin, along) / along.LengthSquared());
        Moved?.Invoke();
    }

    /// <summary>Turns the object by the angle that the pointer has moved around it.</summary>
    void Turn(Transform target, Camera camera)
    {
        var middle = ToVector2(camera.WorldToScreen(prevPosition));
        var (from, to) = (dragOrigin - middle, Input.Pointer - middle);
        var degrees = (MathF.Atan2(from.Y, from.X) - MathF.Atan2(to.Y, to.X)) * 180 / MathF.PI;
        // If the camera sees the ring from behind, the direction is reversed.
        if (Vector3.Dot(dragDirection, camera.Transform.Position - prevPosition) < 0) degrees = -degrees;
        target.Rotation = Angles.AroundAxis(dragDirection, degrees) * prevRotation;
        Moved?.Invoke();
    }

    Vector2[][]? FindLines()
    {
        if (dragTarget.OrNull() is not { } target || Camera.Main is not { } camera || Canvas.Above(Transform) is not { } canvas) return null;
        var middle = camera.WorldToScreen(target.Position);
        if (middle.Z <= camera.Near) return null;
        // Length of the arrows in metres. It increases with the distance from the camera, so that the arrows always have the same size on the screen.
        var reach = Length * canvas.Scale * camera.GetVisibleHeight(middle.Z) / camera.PixelSize.Y;
        return [.. axes.Select((_, i) => Turns ? Ring(i) : staysOnGround && i == 1 ? [] : [ToCanvas(target.Position), ToCanvas(target.Position + WayOf(target, i) * reach)])];

        Vector2[] Ring(int one)
        {
            var (across, along) = (WayOf(target, (one + 1) % 3) * reach * RingShare, WayOf(target, (one + 2) % 3) * reach * RingShare);
            return [.. Enumerable.Range(0, RingCorners + 1).Select(i => MathF.SinCos(i * 2 * MathF.PI / RingCorners)).Select(at => ToCanvas(target.Position + across * at.Sin + along * at.Cos))];
        }

        Vector2 ToCanvas(Vector3 point) => (ToVector2(camera.WorldToScreen(point)) - camera.PixelSize / 2) / canvas.Scale;
    }

    Vector3 WayOf(Transform target, int one) => lockOnWorldSpace ? axes[one].Way : Vector3.Transform(axes[one].Way, target.Rotation);

    Vector2 PointerOnCanvas => (Input.Pointer - Screen.Size / 2) / (Canvas.Above(Transform)?.Scale ?? 1);

    static Vector2 ToVector2(Vector3 v) => new(v.X, v.Y);

    static float DistanceTo(Vector2[] line, Vector2 point)
        => line.Zip(line.Skip(1)).Select(part => DistanceTo(part.First, part.Second, point)).DefaultIfEmpty(float.MaxValue).Min();

    static float DistanceTo(Vector2 from, Vector2 to, Vector2 point)
    {
        var way = to - from;
        var share = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, from + way * share);
    }

    static void AddLine(TriangleList triangles, Vector2[] line, float width, Color color)
    {
        var bytes = color.ToBytes();
        if (line is not [var from, var to])
        {
            AddRing();
            return;
        }
        var along = (to - from).Normalized();
        var neck = to - along * MathF.Min(Tip, Vector2.Distance(from, to));
        var (side, half) = (Across(along) * width / 2, Across(along) * (width / 2 + 7));
        var first = Add(from - side);
        Add(from + side);
        Add(neck + side);
        Add(neck - side);
        triangles.AddQuadIndices(first);
        first = Add(neck - half);
        Add(neck + half);
        Add(to + along * (width - Width) / 2);
        triangles.AddTriangle(first, first + 1, first + 2);

        // Adds a ring. Its segments share their corners and do not overlap, because the transparent dark edge would be darker where two segments overlap.
        void AddRing()
        {
            for (var i = 0; i < line.Length; i++)
            {
                var side = Across((line[(i + 1) % RingCorners] - line[(i + RingCorners - 1) % RingCorners]).Normalized()) * width / 2;
                var corner = Add(line[i] - side);
                Add(line[i] + side);
                if (i == 0) continue;
                triangles.AddTriangle(corner - 2, corner - 1, corner + 1);
                triangles.AddTriangle(corner - 2, corner + 1, corner);
            }
        }

        int Add(Vector2 at) => triangles.AddVertex(new Vector3(at, 0), default, bytes);
    }

    static Vector2 Across(Vector2 along) => new(-along.Y, along.X);
}
