namespace Engine;

/// <summary>A window on content that is larger than it. The content is dragged, runs on when let go, and gives at its ends.</summary>
public sealed class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IScroll
{
    // What a second leaves of the speed, of the speed beyond an end, of the distance from the end, and of the way that the wheel has asked for.
    const float SpeedLeft = 0.1f;
    const float SpeedLeftOutside = 1e-8f;
    const float StretchLeft = 1e-5f;
    const float WheelLeft = 1e-7f;

    const float UnitsPerNotch = 120;

    Vector2 velocity;
    Vector2 wheelWay;
    Vector2 lastPlace;
    Vector2 lastBars;
    Vector2 dragStart;
    Vector2 placeAtStart;
    Vector2 roomBefore, spareBefore;
    bool isDragged;

    /// <summary>Seen through its parent, which should mask it.</summary>
    [Authored] public RectTransform Content { get; set; } = null!;

    [Authored] public bool MovesSideways { get; set; }

    [Authored] public bool MovesUpward { get; set; } = true;

    /// <summary>The bars are seen only where there is something to scroll.</summary>
    [Authored] public Scrollbar? SideBar { get; set; }

    [Authored] public Scrollbar? UpBar { get; set; }

    /// <summary>What is seen of the content: x from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the top.</summary>
    public Vector2 Position
    {
        get => new(PositionAlong(0), PositionAlong(1));
        set
        {
            Layouts.Update();
            Stop();
            SetPosition(0, value.X);
            SetPosition(1, value.Y);
        }
    }

    internal RectTransform View => (RectTransform)Content.Parent!;

    /// <summary>Ends all movement where it is.</summary>
    public void Stop() => velocity = wheelWay = Vector2.Zero;

    public void OnDragBegin(PointerEvent pointer)
    {
        isDragged = true;
        Stop();
        // From the press on: a quick finger is far away by the time that it is known to drag.
        dragStart = PointAt(pointer.PressPosition);
        placeAtStart = Place;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!isDragged) return;
        var place = placeAtStart + PointAt(pointer.Position) - dragStart;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Moves(axis)) continue;
            Move(axis, place[axis] - Place[axis]);
            // Beyond an end, it follows the finger less and less.
            var outside = Outside(axis);
            var length = View.Size[axis];
            if (outside != 0) Move(axis, outside - MathF.CopySign(length - length / (1 + 0.55f * MathF.Abs(outside) / length), outside));
        }
    }

    public void OnDragEnd(PointerEvent pointer) => isDragged = false;

    public void OnScroll(PointerEvent pointer)
    {
        if (MovesUpward) wheelWay.Y -= pointer.Wheel.Y * UnitsPerNotch;
        if (MovesSideways) wheelWay.X += (MovesUpward || pointer.Wheel.X != 0 ? -pointer.Wheel.X : pointer.Wheel.Y) * UnitsPerNotch;
    }

    protected override void OnEnabled() => lastBars = new Vector2(SideBar.OrNull()?.Value ?? 0, UpBar.OrNull()?.Value ?? 0);

    protected override void OnDisabled()
    {
        isDragged = false;
        Stop();
    }

    protected override void OnLateUpdate()
    {
        if (Content == null) return;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Moves(axis))
            {
                FollowView(axis);
                Advance(axis, Clock.UnscaledDelta);
            }
            FollowBar(axis, axis == 0 ? SideBar : UpBar);
        }
        lastPlace = Place;
    }

    /// <summary>What was seen whole until the window became smaller is seen from its beginning, and not from its middle.</summary>
    void FollowView(int axis)
    {
        var (room, spare) = (View.Size[axis], Measure(axis).Spare);
        if (room < roomBefore[axis] && spareBefore[axis] <= 0 && spare > 0) SetPosition(axis, axis);
        (roomBefore[axis], spareBefore[axis]) = (room, spare);
    }

    void Advance(int axis, float seconds)
    {
        if (isDragged)
        {
            if (seconds > 0) velocity[axis] = float.Lerp((Place[axis] - lastPlace[axis]) / seconds, velocity[axis], MathF.Exp(-15 * seconds));
            return;
        }
        Move(axis, velocity[axis] * seconds + TakeWheelStep(axis, seconds));
        var outside = Outside(axis);
        velocity[axis] *= MathF.Pow(outside == 0 ? SpeedLeft : SpeedLeftOutside, seconds);
        if (MathF.Abs(velocity[axis]) < 5) velocity[axis] = 0;
        if (outside != 0) Move(axis, MathF.Abs(outside) < 0.5f ? outside : outside * (1 - MathF.Pow(StretchLeft, seconds)));
    }

    /// <summary>The wheel takes it to the end and no farther.</summary>
    float TakeWheelStep(int axis, float seconds)
    {
        var way = wheelWay[axis];
        if (way == 0) return 0;
        var spare = Content.Size[axis] * Content.LocalScale[axis] - View.Size[axis];
        way = Math.Clamp(way, -(1 - PositionAlong(axis)) * Math.Max(spare, 0), PositionAlong(axis) * Math.Max(spare, 0));
        var step = MathF.Abs(way) < 0.5f ? way : way * (1 - MathF.Pow(WheelLeft, seconds));
        wheelWay[axis] = way - step;
        return step;
    }

    void FollowBar(int axis, Scrollbar? bar)
    {
        if (bar == null) return;
        var (length, view) = (Content.Size[axis] * Content.LocalScale[axis], View.Size[axis]);
        bar.Size = length > view ? view / length : 1;
        bar.Object.ActiveSelf = bar.Size < 1;
        if (bar.Value != lastBars[axis])
        {
            Stop();
            SetPosition(axis, bar.Value);
        }
        bar.SetQuietly(PositionAlong(axis));
        lastBars[axis] = bar.Value;
    }

    bool Moves(int axis) => axis == 0 ? MovesSideways : MovesUpward;

    Vector2 Place => new(Content.LocalPosition.X, Content.LocalPosition.Y);

    Vector2 PointAt(Vector2 pixel) => View.FromScreen(pixel, Canvas.Above(Transform)?.SeenBy) ?? Vector2.Zero;

    void Move(int axis, float way)
    {
        if (way == 0) return;
        var place = Content.LocalPosition;
        place[axis] += way;
        Content.LocalPosition = place;
    }

    float PositionAlong(int axis)
    {
        var (start, spare) = Measure(axis);
        return spare > 0.01f ? Math.Clamp(-start / spare, 0, 1) : axis;
    }

    void SetPosition(int axis, float position)
    {
        var (start, spare) = Measure(axis);
        Move(axis, spare > 0.01f ? -position * spare - start : Outside(axis));
    }

    /// <summary>How far it must move to cover the view; or, if it is too small for that, to stand in it as its pivot says.</summary>
    float Outside(int axis)
    {
        var (start, spare) = Measure(axis);
        var outside = spare <= 0 ? -spare * Content.Pivot[axis] - start : Math.Clamp(start, -spare, 0) - start;
        return MathF.Abs(outside) > 0.01f ? outside : 0;
    }

    /// <summary>Where the content begins, seen from where the view begins, and by how much it is longer.</summary>
    (float Start, float Spare) Measure(int axis)
    {
        var scale = Content.LocalScale[axis];
        var start = Content.LocalPosition[axis] + Content.Rect.Min[axis] * scale - View.Rect.Min[axis];
        return (start, Content.Size[axis] * scale - View.Size[axis]);
    }
}
