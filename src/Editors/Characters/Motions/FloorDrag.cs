namespace RTE.CharacterEditor;

/// <summary>Lets the mouse put whoever stands on it elsewhere on the floor.</summary>
public sealed class FloorDrag : Component
{
    const float Far = 1000;

    static readonly int floors = Layers.Mask("Ground", "MovableObject1", "MovableObject2");

    /// <summary>From where she was taken to the place of her feet.</summary>
    Vector3? held;

    protected override void OnUpdate()
    {
        if (!Input.IsDown(Key.MouseLeft) || Questions.AreOpen || Camera.Main is not { } eye)
        {
            held = null;
            return;
        }
        var ray = eye.ScreenToRay(Input.Pointer);
        if (Input.WasPressed(Key.MouseLeft) && IsFree() && Object.GetBelow<CylinderBattleCollider>() is { } body && body.IntersectSegment(ray.Origin, ray.At(Far), out _)
            && Physics.Cast(ray, Far, floors) is { } below) held = Transform.Position - below.Point;
        // Beside the floor she stays where it ends.
        if (held is { } offset && Physics.Cast(ray, Far, floors) is { } hit) Transform.Position = hit.Point + offset;
    }

    static bool IsFree() => Hits.First(Input.Pointer) is null && !Input.IsDown(Key.LeftAlt) && !Input.IsDown(Key.RightAlt);
}
