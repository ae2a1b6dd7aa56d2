namespace Kelto.BattleScene;

// This part of the class lets the player turn and zoom the camera.
public sealed partial class BattleCameraSystem
{
    /// <summary>
    /// Speed at which the camera follows the player's fingers, mouse or keys. With a higher value, it follows faster. At this speed, it moves smoothly even if
    /// the input does not.
    /// </summary>
    const float ManualSpeed = 30;

    /// <summary>Distance by which the player has moved the camera closer to the units, in world units. Negative if the player has moved it away.</summary>
    float zoom;

    float MinDistance => fight.Characters.IsBossBattle ? cameraData.BossLengthMin : cameraData.LengthMin;

    /// <summary>Moves the camera up or down around the units. With a positive angle, it then looks down more steeply.</summary>
    /// <param name="degrees">Angle in degrees.</param>
    public void RotateAroundXAxis(float degrees)
    {
        previousAngles = null;
        // An automatic view can be steeper or flatter than the player is allowed to set it. The player can then only turn the camera back toward the allowed
        // angles.
        var (pitch, min, max) = (Goal.Pitch, cameraData.DepressionAngleMin, cameraData.DepressionAngleMax);
        ApproachView(Goal.Yaw, Math.Clamp(pitch + degrees, MathF.Min(min, pitch), MathF.Max(max, pitch)));
    }

    /// <summary>Moves the camera to the left or right around the units. The camera also shows later turns from this direction.</summary>
    /// <param name="degrees">Angle in degrees. If it is positive, the camera turns clockwise, seen from above.</param>
    public void RotateAroundYAxis(float degrees)
    {
        playerYaw = Goal.Yaw + degrees;
        if (previousAngles is var (_, pitch)) previousAngles = (playerYaw, pitch);
        ApproachView(playerYaw, Goal.Pitch);
    }

    /// <summary>Moves the camera closer to the units by a distance in world units. With a negative distance, the camera moves away.</summary>
    public void Zoom(float distance)
    {
        zoom += distance;
        ApproachView(Goal.Yaw, Goal.Pitch);
    }

    /// <summary>Applies the player's input from touches, mouse wheel and keyboard.</summary>
    void ApplyInput()
    {
        if (AllowManualCameraControl && Core.GetSystem<MobileManualInput>() is { } fingers)
        {
            if (fingers.TouchInfo == ManualInputInfo.RotateHorizontal) RotateAroundYAxis(-fingers.RotateAmountH);
            else if (fingers.TouchInfo == ManualInputInfo.RotateVertical) RotateAroundXAxis(fingers.RotateAmountV);
            else if (fingers.TouchInfo != ManualInputInfo.None) Zoom(fingers.ZoomAmount);
        }
        if (Input.Wheel.Y != 0 && Hits.First(Input.Pointer) is null) Zoom(Input.Wheel.Y * cameraData.PCZoomSpeed * Clock.FixedStep);
        var turn = cameraData.PCRotateSpeed * Clock.UnscaledDelta;
        if (Input.IsDown(Key.A)) RotateAroundYAxis(turn);
        else if (Input.IsDown(Key.D)) RotateAroundYAxis(-turn);
        else if (Input.IsDown(Key.W)) RotateAroundXAxis(turn);
        else if (Input.IsDown(Key.S)) RotateAroundXAxis(-turn);
    }

    void ApproachView(float yaw, float pitch) => Approach(GetViewOfAll(yaw, pitch), ManualSpeed);

    /// <summary>Returns a view of all units from this direction. The distance depends on how far the player has zoomed.</summary>
    /// <param name="yaw">Horizontal direction of the camera, in degrees.</param>
    /// <param name="pitch">Angle at which the camera looks down, in degrees.</param>
    CameraPose GetViewOfAll(float yaw, float pitch)
    {
        var pose = FitAllUnits(ChoiceView with { raise = pitch }, yaw);
        var distance = Math.Clamp(pose.Distance - zoom, MathF.Min(MinDistance, pose.Distance), MathF.Max(framing.MaxDistance, pose.Distance));
        distance = MathF.Min(distance, framing.GetMaxDistance(pose.Center, pose.Rotation));
        zoom = pose.Distance - distance;
        return pose with { Distance = distance };
    }
}
