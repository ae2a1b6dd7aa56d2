namespace Kelto.DormScene;

// Moves the camera to a character and back.
public sealed partial class DormCamera
{
    /// <summary>Distance from the neck down to the point at the center of the screen, in world units. The face is then in the upper third.</summary>
    const float FocusBelowNeck = 0.11f;

    const float RoomWidth = 8, RoomDepth = 5;

    /// <summary>
    /// Importance of not showing the area beside the room. To show one world unit less of that area, the camera turns up to this many degrees away from its
    /// normal direction.
    /// </summary>
    const float OutsideWeight = 60;

    /// <summary>Maximum change of the view direction to either side, to avoid showing the area beside the room, in degrees.</summary>
    const int MaxTurn = 36;

    /// <summary>Angle between two neighboring view directions that the camera compares, in degrees.</summary>
    const int TurnStep = 3;

    /// <summary>Minimum distance between a camera inside the room and the side wall, in world units.</summary>
    const float MinWallDistance = 0.2f;

    /// <summary>
    /// Importance of <see cref="MinWallDistance"/>. A camera that is one world unit too close to the side wall is as bad as one that shows this many world
    /// units of the area beside the room.
    /// </summary>
    const float WallDistanceWeight = 3;

    Vector3 storedPosition;
    Quaternion storedRotation;

    /// <summary>Field of view to which the camera returns when the player can move it again, in degrees.</summary>
    float storedFOV;

    Tween? cameraTween;

    /// <summary>Position in front of a character to which the camera was moved last. The camera may not have arrived there yet.</summary>
    public Vector3 FocusPosition { get; private set; }

    /// <summary>Moves the camera in front of a character, and turns the character toward it.</summary>
    /// <param name="duration">Duration of the camera movement, in seconds.</param>
    public void FocusOnCharacter(DormCharacter setCharacter, float duration, Action? completeAction)
    {
        var eye = mainCam.Transform;
        (storedPosition, storedRotation) = (eye.Position, eye.Rotation);
        var head = setCharacter.CharacterNeck.Position - Vector3.UnitY * FocusBelowNeck;
        var direction = Tools.GetDirectionHorizon(head, eye.Position);
        // If the character is at the side of the room, the camera looks toward the middle of the room instead of the side wall.
        direction = Vector3.Transform(direction, Angles.AroundAxis(Vector3.UnitY, -head.X * cameraData.focusOnTurn));
        direction = AvoidShowingOutside(head, direction);
        setCharacter.TurnTo(direction);
        direction = Vector3.Transform(direction, Angles.AroundAxis(Vector3.Cross(direction, Vector3.UnitY), cameraData.focusOnAngle));
        FocusPosition = GetFocusPosition(head, direction);
        MoveTo(FocusPosition, Angles.LookRotation(-direction), FocusFov, duration, completeAction);
    }

    /// <summary>Moves the camera back to its position before <see cref="FocusOnCharacter"/>.</summary>
    public void SetCameraBack(float duration, Action? completeAction) => MoveTo(storedPosition, storedRotation, storedFOV, duration, completeAction);

    float FocusFov => cameraData.Adapt(cameraData.focusOnFOV, cameraData.narrowFocusOnFOV);

    Vector3 GetFocusPosition(Vector3 head, Vector3 direction)
        => head + direction * cameraData.focusOnDistance + Vector3.Transform(Vector3.UnitX, Angles.LookRotation(-direction)) * cameraData.focusOnAside;

    Vector3 AvoidShowingOutside(Vector3 head, Vector3 direction)
    {
        var directions = Enumerable.Range(-MaxTurn / TurnStep, 2 * MaxTurn / TurnStep + 1).Select(step => Vector3.Transform(direction, Angles.AroundAxis(Vector3.UnitY, step * TurnStep)));
        return directions.MinBy(other => Angles.AngleBetween(direction, other) + OutsideWeight * MeasureVisibleOutside(head, other));
    }

    /// <summary>
    /// Returns the width of the area beside the room that the camera would show from this direction, in world units, measured at the front edge of the room.
    /// The area in front of the room does not count.
    /// </summary>
    float MeasureVisibleOutside(Vector3 head, Vector3 direction)
    {
        var position = GetFocusPosition(head, direction);
        if (position.Z > -RoomDepth / 2) return WallDistanceWeight * MathF.Max(0, MathF.Abs(position.X) + MinWallDistance - RoomWidth / 2);
        var half = MathF.Atan(MathF.Tan(FocusFov * MathF.PI / 360) * Screen.Size.X / Screen.Size.Y) * 180 / MathF.PI;
        return new[] { -half, half }.Sum(side =>
        {
            var edge = Vector3.Transform(-direction, Angles.AroundAxis(Vector3.UnitY, side));
            return MathF.Max(0, MathF.Abs(position.X + edge.X / MathF.Max(edge.Z, 0.1f) * (-RoomDepth / 2 - position.Z)) - RoomWidth / 2);
        });
    }

    void MoveTo(Vector3 position, Quaternion rotation, float fieldOfView, float duration, Action? completeAction)
    {
        cameraTween?.Stop();
        mainCam.Transform.MoveInWorldTo(position, duration);
        mainCam.Transform.TurnTo(rotation, duration);
        cameraTween = Tweens.Value(mainCam.FieldOfView, fieldOfView, duration, value => SetFov(value)).For(mainCam).Then(() => completeAction?.Invoke());
    }
}
