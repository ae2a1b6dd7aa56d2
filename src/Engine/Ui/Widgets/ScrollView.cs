namespace Engine;

/// <summary>
/// Shows a part of content that is larger than the view. The player scrolls by dragging or with the wheel. The content keeps moving after the release, and
/// springs back at its ends.
/// </summary>
public sealed class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IScroll
{
    // How fast the movement of the content slows down: the fraction of a value that remains after one second. The values are, in this order: the speed, the
    // speed beyond an end of the content, the distance beyond an end, and the distance that the wheel still has to scroll.
    const float RemainingSpeed = 0.1f;
    const float RemainingSpeedOutside = 1e-8f;
    const float RemainingStretch = 1e-5f;
    const float RemainingWheelDistance = 1e-7f;

    const float UnitsPerNotch = 120;

    Vector2 velocity;
    Vector2 wheelDistance;
    Vector2 lastPosition;
    Vector2 lastBars;
    Vector2 dragStart;
    Vector2 positionAtStart;
    Vector2 lastViewSize, lastExcess;
    bool isDragged;

    /// <summary>The content. Its parent is the visible area, and should have a mask.</summary>
    [Authored] public RectTransform Content { get; set; } = null!;

    [Authored] public bool MovesSideways { get; set; }

    [Authored] public bool MovesUpward { get; set; } = true;

    /// <summary>The scroll bars; null for none. They are only visible if the content is larger than the view.</summary>
    [Authored] public Scrollbar? SideBar { get; set; }

    [Authored] public Scrollbar? UpBar { get; set; }

    /// <summary>The visible part: x from 0 (left end) to 1 (right end), y from 0 (lower end) to 1 (upper end).</summary>
    public Vector2 Position
    {
        get => new(GetPosition(0), GetPosition(1));
        set
        {
            Layouts.Update();
            Stop();
            SetPosition(0, value.X);
            SetPosition(1, value.Y);
        }
    }

    internal RectTransform View => (RectTransform)Content.Parent!;

    /// <summary>Stops all movement immediately.</summary>
    public void Stop() => velocity = wheelDistance = Vector2.Zero;

    public void OnDragBegin(PointerEvent pointer)
    {
        isDragged = true;
        Stop();
        // Start the drag at the position of the press. A fast finger has already moved far when the press becomes a drag.
        dragStart = PointAt(pointer.PressPosition);
        positionAtStart = ContentPosition;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!isDragged) return;
        var position = positionAtStart + PointAt(pointer.Position) - dragStart;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Moves(axis)) continue;
            Move(axis, position[axis] - ContentPosition[axis]);
            // If the player drags the content beyond its end, it follows the finger with increasing resistance.
            var gap = GetGap(axis);
            var length = View.Size[axis];
            if (gap != 0) Move(axis, gap - MathF.CopySign(length - length / (1 + 0.55f * MathF.Abs(gap) / length), gap));
        }
    }

    public void OnDragEnd(PointerEvent pointer) => isDragged = false;

    public void OnScroll(PointerEvent pointer)
    {
        if (MovesUpward) wheelDistance.Y -= pointer.Wheel.Y * UnitsPerNotch;
        if (MovesSideways) wheelDistance.X += (MovesUpward || pointer.Wheel.X != 0 ? -pointer.Wheel.X : pointer.Wheel.Y) * UnitsPerNotch;
    }

    protected override void OnEnabled() => lastBars = new Vector2(SideBar.OrNull()?.Value ?? 0, UpBar.OrNull()?.Value ?? 0);

    protected override void OnDisabled()
    {
        isDragged = false;
        Stop();
    }

    protected override void OnLateUpdate()
    {
        if (!Content.Exists()) return;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Moves(axis))
            {
                FollowView(axis);
                Advance(axis, Clock.UnscaledDelta);
            }
            FollowBar(axis, axis == 0 ? SideBar : UpBar);
        }
        lastPosition = ContentPosition;
    }

    /// <summary>If the content fitted into the view, but the view has become too small for it, shows the start of the content.</summary>
    void FollowView(int axis)
    {
        var (viewSize, excess) = (View.Size[axis], Measure(axis).Excess);
        if (viewSize < lastViewSize[axis] && lastExcess[axis] <= 0 && excess > 0) SetPosition(axis, axis);
        (lastViewSize[axis], lastExcess[axis]) = (viewSize, excess);
    }

    void Advance(int axis, float seconds)
    {
        if (isDragged)
        {
            if (seconds > 0) velocity[axis] = float.Lerp((ContentPosition[axis] - lastPosition[axis]) / seconds, velocity[axis], MathF.Exp(-15 * seconds));
            return;
        }
        Move(axis, velocity[axis] * seconds + TakeWheelStep(axis, seconds));
        var gap = GetGap(axis);
        velocity[axis] *= MathF.Pow(gap == 0 ? RemainingSpeed : RemainingSpeedOutside, seconds);
        if (MathF.Abs(velocity[axis]) < 5) velocity[axis] = 0;
        if (gap != 0) Move(axis, MathF.Abs(gap) < 0.5f ? gap : gap * (1 - MathF.Pow(RemainingStretch, seconds)));
    }

    /// <summary>Returns the distance to scroll in this frame because of the wheel. The wheel never scrolls beyond an end.</summary>
    float TakeWheelStep(int axis, float seconds)
    {
        var distance = wheelDistance[axis];
        if (distance == 0) return 0;
        var excess = Content.Size[axis] * Content.LocalScale[axis] - View.Size[axis];
        distance = Math.Clamp(distance, -(1 - GetPosition(axis)) * Math.Max(excess, 0), GetPosition(axis) * Math.Max(excess, 0));
        var step = MathF.Abs(distance) < 0.5f ? distance : distance * (1 - MathF.Pow(RemainingWheelDistance, seconds));
        wheelDistance[axis] = distance - step;
        return step;
    }

    void FollowBar(int axis, Scrollbar? bar)
    {
        if (!bar.Exists()) return;
        var (length, view) = (Content.Size[axis] * Content.LocalScale[axis], View.Size[axis]);
        bar.Size = length > view ? view / length : 1;
        bar.Object.ActiveSelf = bar.Size < 1;
        if (bar.Value != lastBars[axis])
        {
            Stop();
            SetPosition(axis, bar.Value);
        }
        bar.SetQuietly(GetPosition(axis));
        lastBars[axis] = bar.Value;
    }

    bool Moves(int axis) => axis == 0 ? MovesSideways : MovesUpward;

    Vector2 ContentPosition => new(Content.LocalPosition.X, Content.LocalPosition.Y);

    Vector2 PointAt(Vector2 pixel) => View.ScreenToLocal(pixel, Canvas.Above(Transform)?.ViewCamera) ?? Vector2.Zero;

    void Move(int axis, float distance)
    {
        if (distance == 0) return;
        var position = Content.LocalPosition;
        position[axis] += distance;
        Content.LocalPosition = position;
    }

    float GetPosition(int axis)
    {
        var (start, excess) = Measure(axis);
        return excess > 0.01f ? Math.Clamp(-start / excess, 0, 1) : axis;
    }

    void SetPosition(int axis, float position)
    {
        var (start, excess) = Measure(axis);
        Move(axis, excess > 0.01f ? -position * excess - start : GetGap(axis));
    }

    /// <summary>
    /// Returns the distance that the content must move to fill the view. If the content is smaller than the view, its pivot defines its position.
    /// </summary>
    float GetGap(int axis)
    {
        var (start, excess) = Measure(axis);
        var gap = excess <= 0 ? -excess * Content.Pivot[axis] - start : Math.Clamp(start, -excess, 0) - start;
        return MathF.Abs(gap) > 0.01f ? gap : 0;
    }

    /// <summary>Returns the start of the content relative to that of the view, and by how much the content is longer than the view.</summary>
    (float Start, float Excess) Measure(int axis)
    {
        var scale = Content.LocalScale[axis];
        var start = Content.LocalPosition[axis] + Content.Rect.Min[axis] * scale - View.Rect.Min[axis];
        return (start, Content.Size[axis] * scale - View.Size[axis]);
    }
}
