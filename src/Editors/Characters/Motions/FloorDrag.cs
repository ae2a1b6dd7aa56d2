namespace RTE.CharacterEditor;

/// <summary>Lets the author drag the character that is a child of this object across the floor.</summary>
public sealed class FloorDrag : Component
{
    const float Far = 1000;

    static readonly int floors = Layers.GetMask("Ground", "MovableObject1", "MovableObject2");

    /// <summary>Distance on the screen from the pointer to the character's feet, in pixels; null if no character is being dragged.</summary>
    Vector2? held;

    protected override void OnUpdate()
    {
        if (!Input.IsDown(Key.MouseLeft) || Questions.AreOpen || Camera.Main is not { } eye)
        {
            held = null;
            return;
        }
        if (Input.WasPressed(Key.MouseLeft) && IsFree() && Object.GetBelow<CylinderBattleCollider>() is { } body && eye.ScreenToRay(Input.Pointer) is var touch
            && body.IntersectSegment(touch.Origin, touch.At(Far), out _))
            held = eye.WorldToScreen(Transform.Position).AsVector2() - Input.Pointer;
        // If the pointer leaves the floor, the character stays at its last position.
        if (held is { } feet && Physics.Cast(eye.ScreenToRay(Input.Pointer + feet), Far, floors) is { } floor) Transform.Position = floor.Point;
    }

    static bool IsFree() => Hits.First(Input.Pointer) is null && !Input.IsDown(Key.LeftAlt) && !Input.IsDown(Key.RightAlt);
}
