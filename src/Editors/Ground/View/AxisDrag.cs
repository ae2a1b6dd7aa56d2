namespace Kelto.Editors;

/// <summary>
/// Three arrows at the place of an object, by which it is moved. They are drawn over the scene, equally large however far the object is:
/// <c>handles.SetTarget(chosen); handles.Moved = rows.Refresh;</c> It lies in the tool's canvas, below everything else.
/// </summary>
public sealed class AxisDrag : Graphic
{
    const float Length = 150;
    const float Width = 6;
    const float DarkWidth = 12;
    const float Reach = 14;
    const float Tip = 24;

    static readonly (Vector3 Way, Color Color)[] axes =
        [(Vector3.UnitX, Color.Parse("#ec5f46")), (Vector3.UnitY, Color.Parse("#79c860")), (Vector3.UnitZ, Color.Parse("#5b9df0"))];
    static readonly Color dark = Color.Parse("#120d1b99");
    static readonly Color held = Color.Parse("#fbf1dc");

    (Vector2 From, Vector2 To)[]? seen;
    Transform? dragTarget;
    int axis = -1;
    Vector2 dragOrigin;
    Vector3 dragDirection;
    Vector3 prevPosition;

    /// <summary>Along the axes of the world rather than along its own.</summary>
    [Authored] public bool lockOnWorldSpace = true;

    /// <summary>Told while the object is being moved.</summary>
    public Action? Moved { get; set; }

    /// <summary>Whether one of them is held: the click means nothing else then.</summary>
    public bool ImHit => axis >= 0;

    public override Texture? Texture => Texture.White;

    /// <summary>What they move; nothing is shown without one.</summary>
    public void SetTarget(SceneObject? target) => (dragTarget, axis) = (target?.Transform, -1);

    public override void Build(TriangleList triangles)
    {
        if (seen is null) return;
        foreach (var (from, to) in seen) AddArrow(triangles, from, to, DarkWidth, dark);
        foreach (var (i, (from, to)) in seen.Index()) AddArrow(triangles, from, to, Width, i == axis ? held : axes[i].Color);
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
        else if (ImHit) Move(target, camera);
    }

    /// <summary>Both the camera and the object may have moved.</summary>
    protected override void OnLateUpdate()
    {
        var now = FindArrows();
        if (now is null ? seen is null : seen?.SequenceEqual(now) == true) return;
        seen = now;
        MarkChanged();
    }

    void Take(Transform target)
    {
        if (Hits.First(Input.Pointer) is not null || FindArrows() is not { } arrows || Input.IsDown(Key.LeftAlt) || Input.IsDown(Key.RightAlt)) return;
        var (nearest, distance) = arrows.Select((arrow, i) => (i, DistanceTo(arrow.From, arrow.To, PointerOnCanvas))).MinBy(static found => found.Item2);
        if (distance > Reach) return;
        (axis, dragOrigin, dragDirection, prevPosition) = (nearest, Input.Pointer, WayOf(target, nearest), target.Position);
        MarkChanged();
    }

    /// <summary>The object goes as far along the axis as the pointer has gone along its picture.</summary>
    void Move(Transform target, Camera camera)
    {
        var along = ToVector2(camera.WorldToScreen(prevPosition + dragDirection) - camera.WorldToScreen(prevPosition));
        // An axis that is seen from its end cannot be followed.
        if (along.LengthSquared() < 4) return;
        target.Position = prevPosition + dragDirection * (Vector2.Dot(Input.Pointer - dragOrigin, along) / along.LengthSquared());
        Moved?.Invoke();
    }

    (Vector2 From, Vector2 To)[]? FindArrows()
    {
        if (dragTarget.OrNull() is not { } target || Camera.Main is not { } camera || Canvas.Above(Transform) is not { } canvas) return null;
        var middle = camera.WorldToScreen(target.Position);
        if (middle.Z <= camera.Near) return null;
        // As long as one that lies across the view, so that its picture tells how it stands.
        var reach = Length * canvas.Scale * camera.HeightAt(middle.Z) / camera.PixelSize.Y;
        return [.. axes.Select((_, i) => (ToCanvas(middle), ToCanvas(camera.WorldToScreen(target.Position + WayOf(target, i) * reach))))];

        Vector2 ToCanvas(Vector3 pixel) => (ToVector2(pixel) - camera.PixelSize / 2) / canvas.Scale;
    }

    Vector3 WayOf(Transform target, int one) => lockOnWorldSpace ? axes[one].Way : Vector3.Transform(axes[one].Way, target.Rotation);

    Vector2 PointerOnCanvas => (Input.Pointer - Screen.Size / 2) / (Canvas.Above(Transform)?.Scale ?? 1);

    static Vector2 ToVector2(Vector3 v) => new(v.X, v.Y);

    static float DistanceTo(Vector2 from, Vector2 to, Vector2 point)
    {
        var way = to - from;
        var share = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, from + way * share);
    }

    static void AddArrow(TriangleList triangles, Vector2 from, Vector2 to, float width, Color color)
    {
        var along = (to - from).Normalized();
        var across = new Vector2(-along.Y, along.X);
        var bytes = color.ToBytes();
        var neck = to - along * MathF.Min(Tip, Vector2.Distance(from, to));
        var first = Add(from - across * width / 2);
        Add(from + across * width / 2);
        Add(neck + across * width / 2);
        Add(neck - across * width / 2);
        triangles.FillQuad(first);
        var half = across * (width / 2 + 7);
        first = Add(neck - half);
        Add(neck + half);
        Add(to + along * (width - Width) / 2);
        triangles.AddTriangle(first, first + 1, first + 2);

        int Add(Vector2 at) => triangles.AddVertex(new Vector3(at, 0), default, bytes);
    }
}
