namespace Kelto.DormScene;

// How it goes up to somebody, and back.
public sealed partial class DormCamera
{
    /// <summary>The middle of the picture when somebody is seen from near by: then her face is in its upper third.</summary>
    const float BelowNeck = 0.11f;

    const float RoomWidth = 8, RoomDepth = 5;

    /// <summary>By how many degrees the view of somebody would rather turn than show a unit beside the room.</summary>
    const float DegreesForOpenAir = 60;

    /// <summary>How far to each side it looks for a better way to somebody, and in which steps, in degrees.</summary>
    const int FarthestTurn = 36, TurnStep = 3;

    /// <summary>So near the edge of the room a place inside of it counts as one beside it, and so much more than what is seen from the front.</summary>
    const float Edge = 0.2f, WeightAtEdge = 3;

    Vector3 storedPosition;
    Quaternion storedRotation;
    float storedFOV;
    Tween? cameraTween;

    /// <summary>From where somebody is seen, or was last, once the camera has gone up to her.</summary>
    public Vector3 FocusPlace { get; private set; }

    /// <summary>Goes up to somebody, who turns to the player.</summary>
    public void FocusOnCharacter(DormCharacter setCharacter, float duration, Action? completeAction)
    {
        var eye = mainCam.Transform;
        (storedPosition, storedRotation, storedFOV) = (eye.Position, eye.Rotation, mainCam.FieldOfView);
        var head = setCharacter.CharacterNeck.Position - Vector3.UnitY * BelowNeck;
        var way = Tools.GetDirectionHorizon(head, eye.Position);
        // Whoever stands at a side is seen before the middle of the room, and not before its wall or the open air beside it.
        way = Vector3.Transform(way, Angles.About(Vector3.UnitY, -head.X * cameraData.focusOnTurn));
        way = TurnFromOpenAir(head, way);
        setCharacter.TurnTo(way);
        way = Vector3.Transform(way, Angles.About(Vector3.Cross(way, Vector3.UnitY), cameraData.focusOnAngle));
        FocusPlace = PlaceBefore(head, way);
        MoveTo(FocusPlace, Angles.Looking(-way), FocusFov, duration, completeAction);
    }

    /// <summary>Returns to where it was before it went up to somebody.</summary>
    public void SetCameraBack(float duration, Action? completeAction) => MoveTo(storedPosition, storedRotation, storedFOV, duration, completeAction);

    float FocusFov => cameraData.Adapt(cameraData.focusOnFOV, cameraData.narrowFocusOnFOV);

    Vector3 PlaceBefore(Vector3 head, Vector3 way)
        => head + way * cameraData.focusOnDistance + Vector3.Transform(Vector3.UnitX, Angles.Looking(-way)) * cameraData.focusOnAside;

    Vector3 TurnFromOpenAir(Vector3 head, Vector3 way)
    {
        var ways = Enumerable.Range(-FarthestTurn / TurnStep, 2 * FarthestTurn / TurnStep + 1).Select(turn => Vector3.Transform(way, Angles.About(Vector3.UnitY, turn * TurnStep)));
        return ways.MinBy(other => Angles.Measure(way, other) + DegreesForOpenAir * SeenBesideRoom(head, other));
    }

    /// <summary>How much of what lies beside the room, rather than behind its open front, would be seen from there: in units at the front.</summary>
    float SeenBesideRoom(Vector3 head, Vector3 way)
    {
        var place = PlaceBefore(head, way);
        if (place.Z > -RoomDepth / 2) return WeightAtEdge * MathF.Max(0, MathF.Abs(place.X) + Edge - RoomWidth / 2);
        var half = MathF.Atan(MathF.Tan(FocusFov * MathF.PI / 360) * Screen.Size.X / Screen.Size.Y) * 180 / MathF.PI;
        return new[] { -half, half }.Sum(side =>
        {
            var edge = Vector3.Transform(-way, Angles.About(Vector3.UnitY, side));
            return MathF.Max(0, MathF.Abs(place.X + edge.X / MathF.Max(edge.Z, 0.1f) * (-RoomDepth / 2 - place.Z)) - RoomWidth / 2);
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
