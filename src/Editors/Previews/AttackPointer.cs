using Kelto.BattleScene;

namespace RTE.CharacterEditor;

/// <summary>Mouse control for the attack preview: start position, targets and landing position.</summary>
sealed class AttackPointer(PreviewAttackSystem arena)
{
    /// <summary>
    /// <c>HoldTime</c> is how long the author must hold the mouse button on the attacker before the attacker can be dragged, in seconds. <c>LeastMove</c> is
    /// the smallest vertical movement that counts, in pixels.
    /// </summary>
    const float HoldTime = 0.3f, LeastMove = 5;

    Vector2 lastMousePosition;
    float fClickingTime;
    bool hasClickDown;

    /// <summary>Returns true if a click applies to the arena. It does not if a panel is below the pointer, or if Alt is pressed to turn the camera.</summary>
    static bool IsFree => Hits.First(Input.Pointer) is null && !Input.IsDown(Key.LeftAlt) && !Input.IsDown(Key.RightAlt);

    public void Update(Character attacker, Camera eye)
    {
        if (arena.DetectMode == PreviewAtkDetectMode.StartPosition) DragObject(attacker, eye);
        else if (arena.DetectMode != PreviewAtkDetectMode.None) SelectObject(eye);
    }

    /// <summary>Moves the start position with the mouse, once the author has held the button on the attacker for <see cref="HoldTime"/>.</summary>
    void DragObject(Character attacker, Camera eye)
    {
        if (Input.WasPressed(Key.MouseLeft)) (hasClickDown, fClickingTime, lastMousePosition) = (IsFree, 0, Input.Pointer);
        hasClickDown &= Input.IsDown(Key.MouseLeft);
        if (!hasClickDown) return;
        var ray = eye.ScreenToRay(Input.Pointer);
        if (fClickingTime <= HoldTime)
        {
            if (attacker.Cylinder.IntersectSegment(ray.Origin, ray.At(PreviewAttackSystem.Far), out _)) fClickingTime += Clock.Delta;
            return;
        }
        var preview = arena.Preview;
        var place = preview.Start;
        if (arena.DragDirection == DragDirection.Vertical)
        {
            var move = Input.Pointer.Y - lastMousePosition.Y;
            if (MathF.Abs(move) <= LeastMove) return;
            lastMousePosition = Input.Pointer;
            place.Y = MathF.Max(0, place.Y + move * Clock.Delta);
        }
        else if (preview.Fight.RaycastGround(ray, out var hit, PreviewAttackSystem.Far)) place = hit.point with { Y = place.Y };
        if (place == preview.Start) return;
        preview.Start = place;
        arena.Predict();
    }

    /// <summary>Selects the clicked target or landing position.</summary>
    void SelectObject(Camera eye)
    {
        if (Input.WasPressed(Key.MouseLeft)) hasClickDown = IsFree;
        if (!Input.WasReleased(Key.MouseLeft) || !hasClickDown) return;
        hasClickDown = false;
        if (!IsFree) return;
        var ray = eye.ScreenToRay(Input.Pointer);
        if (arena.DetectMode == PreviewAtkDetectMode.Target) arena.ToggleTarget(ray);
        else arena.ChooseLanding(ray);
    }
}
