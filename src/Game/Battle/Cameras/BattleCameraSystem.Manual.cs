namespace Kelto.BattleScene;

// How the player turns it.
public sealed partial class BattleCameraSystem
{
    float Nearest => fight.Characters.IsBossBattle ? cameraData.BossLengthMin : cameraData.LengthMin;

    /// <summary>Looks more steeply down, about the point at which it looks.</summary>
    public void RotateAroundXAxis(float degrees)
    {
        var pose = Pose;
        // Where a view has led it beyond a limit, it may stay, but only go back.
        var (least, most) = (MathF.Min(cameraData.DepressionAngleMin, pose.Pitch), MathF.Max(cameraData.DepressionAngleMax, pose.Pitch));
        Take(pose with { Pitch = Math.Clamp(pose.Pitch + degrees, least, most) });
    }

    /// <summary>Goes round the point at which it looks, clockwise as seen from above. From there the player sees everything that follows.</summary>
    public void RotateAroundYAxis(float degrees)
    {
        var pose = Pose;
        Take(pose with { Yaw = bearing = pose.Yaw + degrees });
    }

    /// <summary>Goes nearer, or farther away.</summary>
    public void Zoom(float way)
    {
        var pose = Pose;
        Take(pose with { Distance = Math.Clamp(pose.Distance - way, MathF.Min(Nearest, pose.Distance), MathF.Max(Farthest, pose.Distance)) });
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

    void Take(CameraPose pose)
    {
        beforeChoice = null;
        JumpTo(pose with { Distance = MathF.Min(pose.Distance, Reach(pose.Center, pose.Rotation)) });
    }
}
