namespace Kelto.BattleScene;

/// <summary>Lets the player move the camera by touch. Dragging with one finger turns the camera. Moving two fingers apart or together zooms.</summary>
public sealed class MobileManualInput : IGameSystem, IUpdatable
{
    /// <summary>The player zooms by moving two fingers apart or together. Zooming starts when their distance has changed by this number of pixels.</summary>
    const float zoomThreshold = 20;

    /// <summary>
    /// Two directions count as the same if the angle between them is below this number of degrees. With this rule, the game recognises whether two fingers zoom
    /// or move in the same direction.
    /// </summary>
    const float SameDirection = 20;

    /// <summary>
    /// Angle by which the camera turns when the player drags a finger across the whole screen, in degrees. It is multiplied by a sensitivity from the game's
    /// settings.
    /// </summary>
    const float FullDragRotation = 2.5f;

    /// <summary>When the distance between two fingers changes by this fraction (0 to 1) of the screen's height, the camera moves by one world unit.</summary>
    const float ZoomStep = 0.1f;

    Vector2 first, second;
    int lastTouchCount;
    bool isIgnored;

    public ManualInputInfo TouchInfo { get; private set; } = ManualInputInfo.None;

    /// <summary>Angle by which the finger turns the camera sideways in this frame, in degrees. It is positive if the finger moves left.</summary>
    public float RotateAmountH { get; private set; }

    /// <summary>Angle by which the finger turns the camera up or down in this frame, in degrees. It is positive if the finger moves down.</summary>
    public float RotateAmountV { get; private set; }

    /// <summary>Distance by which the camera moves closer in this frame, in world units. It is negative if the camera moves away.</summary>
    public float ZoomAmount { get; private set; }

    static CameraData? Tuning => Core.GetSystem<BattleCameraSystem>()?.cameraData;

    public void Update()
    {
        var touches = Input.Touches;
        var (one, two) = (touches.Count > 0 ? touches[0].Position : default, touches.Count > 1 ? touches[1].Position : default);
        // If a touch starts on a panel, ignore it until the player lifts the finger, so that it does not move the camera.
        if (lastTouchCount == 0 && touches.Count > 0) isIgnored = Hits.First(one) is not null;
        if (touches.Count != lastTouchCount || touches.Count == 0 || isIgnored)
            (TouchInfo, first, second, lastTouchCount) = (ManualInputInfo.None, one, two, touches.Count);
        else if (touches.Count == 1) Rotate(one);
        else Pinch(one, two);
    }

    void Rotate(Vector2 finger)
    {
        var movement = finger - first;
        first = finger;
        var degrees = FullDragRotation * (movement / Screen.Size).Length() * (Tuning?.ManualRotateSensitivity ?? 1);
        if (MathF.Abs(movement.X) > MathF.Abs(movement.Y)) (TouchInfo, RotateAmountH) = (ManualInputInfo.RotateHorizontal, movement.X < 0 ? degrees : -degrees);
        else (TouchInfo, RotateAmountV) = (ManualInputInfo.RotateVertical, movement.Y < 0 ? degrees : -degrees);
    }

    void Pinch(Vector2 one, Vector2 two)
    {
        var growth = Vector2.Distance(one, two) - Vector2.Distance(first, second);
        if (TouchInfo == ManualInputInfo.None)
        {
            // Keep the old positions of the fingers until they have moved far enough. If each frame started from new positions, slow fingers would never reach
            // the threshold.
            if (MathF.Abs(growth) < zoomThreshold) return;
            var isPinch = Angle(one - first, two - second) >= SameDirection && Angle(two - one, second - first) < SameDirection;
            if (!isPinch) (first, second) = (one, two);
            if (!isPinch) return;
        }
        TouchInfo = growth > 0 ? ManualInputInfo.ZoomIn : ManualInputInfo.ZoomOut;
        ZoomAmount = growth / (Screen.Size.Y * ZoomStep) * (Tuning?.ManualZoomSensitivity ?? 1);
        (first, second) = (one, two);
    }

    static float Angle(Vector2 a, Vector2 b) => Angles.AngleBetween(new Vector3(a, 0), new Vector3(b, 0));
}
