namespace Kelto.BattleScene;

/// <summary>Moves a camera smoothly from one view to the next.</summary>
public abstract class CameraSystem
{
    /// <summary>Value of <see cref="speed"/> with which a movement of the camera takes one second. With twice this value, it takes half a second.</summary>
    const float OneSecondPace = 6.6f;

    DampedValue position, angles;
    (CameraPose, Vector3) renderedPose;
    float speed, arrivalTime;

    public Camera MainCamera { get; protected set; } = null!;

    /// <summary>Second camera, which renders particles and glowing effects on top of the main camera's image.</summary>
    protected Camera? ParticleCamera { get; set; }

    /// <summary>Switches rendering on or off. The camera also moves while rendering is off.</summary>
    public bool IsOpen
    {
        set
        {
            foreach (var camera in (Camera?[])[MainCamera, ParticleCamera]) camera.OrNull()?.Enabled = value;
        }
    }

    /// <summary>True while the camera moves to a new view. The player cannot turn it during this time.</summary>
    public virtual bool IsCameraMoving => Clock.Time < arrivalTime;

    public CameraPose Pose => new(new Vector3(position.Value.X, position.Value.Y, position.Value.Z), angles.Value.X, angles.Value.Y, angles.Value.Z, position.Value.W);

    /// <summary>
    /// The position and direction that the player sees. During a close-up, it is different from <see cref="Pose"/>, which continues to follow the battle.
    /// </summary>
    protected virtual CameraPose RenderedPose => Pose;

    /// <summary>Position and direction to which the camera currently moves.</summary>
    public CameraPose Goal { get; private set; }

    /// <summary>Lets the camera jump to a new position and direction, without a movement.</summary>
    public void JumpTo(CameraPose pose)
    {
        (position, angles) = (new DampedValue { Value = ToPositionVector(pose) }, new DampedValue { Value = ToAngleVector(pose) });
        (Goal, arrivalTime) = (pose, 0);
        Show(Vector3.Zero);
    }

    public virtual void MoveTo(CameraPose pose, float seconds)
    {
        Approach(pose, OneSecondPace / seconds);
        arrivalTime = Clock.Time + seconds;
    }

    /// <summary>Stops the camera where it is now.</summary>
    public virtual void StopAllAutoMovement() => JumpTo(Pose);

    /// <summary>Moves the camera toward a position and direction, which may change in every frame.</summary>
    /// <param name="speed">Speed of the movement. With a higher value, the camera arrives earlier, see <see cref="OneSecondPace"/>.</param>
    protected void Approach(CameraPose pose, float speed)
        // Turn the camera to the left or to the right, whichever is shorter.
        => (Goal, this.speed) = (pose with { Yaw = angles.Value.X + Angles.Difference(angles.Value.X, pose.Yaw) }, speed);

    /// <summary>Moves the camera for one frame.</summary>
    /// <param name="seconds">Time since the last frame, in seconds.</param>
    protected void AutoMovement(float seconds)
    {
        position.Advance(ToPositionVector(Goal), speed, seconds);
        angles.Advance(ToAngleVector(Goal), speed, seconds);
    }

    /// <summary>Adds a distance in world units to the camera's position at once.</summary>
    protected void MoveBy(Vector3 offset) => position.Value += new Vector4(offset, 0);

    /// <summary>Moves the cameras of the scene to the calculated position.</summary>
    /// <param name="swerve">Offset by the camera shake, relative to the direction of the camera.</param>
    protected void Show(Vector3 swerve)
    {
        var pose = RenderedPose;
        // The camera has not moved since the last frame, so there is nothing to update.
        if ((pose, swerve) == renderedPose) return;
        renderedPose = (pose, swerve);
        MainCamera.Transform.Position = pose.Position + Vector3.Transform(swerve, pose.Rotation);
        MainCamera.Transform.Rotation = pose.Rotation;
        MainCamera.FieldOfView = pose.FieldOfView;
        ParticleCamera?.FieldOfView = pose.FieldOfView;
    }

    static Vector4 ToPositionVector(CameraPose pose) => new(pose.Center, pose.FieldOfView);

    static Vector4 ToAngleVector(CameraPose pose) => new(pose.Yaw, pose.Pitch, pose.Distance, 0);
}
