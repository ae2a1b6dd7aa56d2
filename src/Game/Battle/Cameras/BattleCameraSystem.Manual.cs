namespace Kelto.BattleScene;

// How the player turns it.
public sealed partial class BattleCameraSystem
{
    /// <summary>It follows her hand at once, but not every tremor.</summary>
    const float ManualPace = 30;

    /// <summary>How much nearer she has gone than to see everybody.</summary>
    float zoom;

    float Nearest => fight.Characters.IsBossBattle ? cameraData.BossLengthMin : cameraData.LengthMin;

    /// <summary>Looks more steeply down.</summary>
    public void RotateAroundXAxis(float degrees)
    {
        beforeChoice = null;
        // Where a view has led it beyond a limit, it may stay, but only go back.
        var (pitch, least, most) = (Goal.Pitch, cameraData.DepressionAngleMin, cameraData.DepressionAngleMax);
        LookFrom(Goal.Yaw, Math.Clamp(pitch + degrees, MathF.Min(least, pitch), MathF.Max(most, pitch)));
    }

    /// <summary>Goes round the fighters, clockwise as seen from above. From there the player sees everything that follows.</summary>
    public void RotateAroundYAxis(float degrees)
    {
        bearing = Goal.Yaw + degrees;
        if (beforeChoice is var (_, pitch)) beforeChoice = (bearing, pitch);
        LookFrom(bearing, Goal.Pitch);
    }

    /// <summary>Goes nearer, or farther away.</summary>
    public void Zoom(float way)
    {
        zoom += way;
        LookFrom(Goal.Yaw, Goal.Pitch);
    }

    /// <summary>Does what fingers, wheel and keys want.</summary>
    void Steer()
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

    void LookFrom(float yaw, float pitch) => Approach(From(yaw, pitch), ManualPace);

    /// <summary>Another side, from which everybody is seen as well, unless she wants to be nearer.</summary>
    CameraPose From(float yaw, float pitch)
    {
        var pose = FitEverybody(Wide with { raise = pitch }, yaw);
        var distance = Math.Clamp(pose.Distance - zoom, MathF.Min(Nearest, pose.Distance), MathF.Max(framing.Farthest, pose.Distance));
        distance = MathF.Min(distance, framing.Reach(pose.Center, pose.Rotation));
        zoom = pose.Distance - distance;
        return pose with { Distance = distance };
    }
}
