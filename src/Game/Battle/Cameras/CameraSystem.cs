namespace Kelto.BattleScene;

/// <summary>Leads a camera: it glides from view to view.</summary>
public abstract class CameraSystem
{
    /// <summary>The pace of a glide that is over after a second.</summary>
    const float PaceOfASecond = 6.6f;

    Glide place, turn;
    (CameraPose, Vector3) shown;
    float pace, arrival;

    public Camera MainCamera { get; protected set; } = null!;

    /// <summary>Draws over the main one what glows and flies about, through the same lens.</summary>
    protected Camera? ParticleCamera { get; set; }

    /// <summary>Whether it draws. It moves on all the same.</summary>
    public bool IsOpen
    {
        set
        {
            foreach (var camera in (Camera?[])[MainCamera, ParticleCamera]) camera.OrNull()?.Enabled = value;
        }
    }

    /// <summary>It is on its way by itself.</summary>
    public virtual bool IsCameraMoving => Clock.Time < arrival;

    public CameraPose Pose => new(new Vector3(place.Value.X, place.Value.Y, place.Value.Z), turn.Value.X, turn.Value.Y, turn.Value.Z, place.Value.W);

    /// <summary>From where one sees the field now, which can be elsewhere for a moment.</summary>
    protected virtual CameraPose Shown => Pose;

    /// <summary>Where it is going.</summary>
    public CameraPose Goal { get; private set; }

    /// <summary>Is there at once.</summary>
    public void JumpTo(CameraPose pose)
    {
        (place, turn) = (new Glide { Value = PlaceOf(pose) }, new Glide { Value = TurnOf(pose) });
        (Goal, arrival) = (pose, 0);
        Show(Vector3.Zero);
    }

    public virtual void MoveTo(CameraPose pose, float seconds)
    {
        Approach(pose, PaceOfASecond / seconds);
        arrival = Clock.Time + seconds;
    }

    /// <summary>Stays where it is.</summary>
    public virtual void StopAllAutoMovement() => JumpTo(Pose);

    /// <summary>Goes after a view that may be elsewhere in the next frame.</summary>
    protected void Approach(CameraPose pose, float pace)
        // The shorter way round.
        => (Goal, this.pace) = (pose with { Yaw = turn.Value.X + Angles.Turn(turn.Value.X, pose.Yaw) }, pace);

    /// <summary>One frame of its way.</summary>
    protected void AutoMovement(float seconds)
    {
        place.Advance(PlaceOf(Goal), pace, seconds);
        turn.Advance(TurnOf(Goal), pace, seconds);
    }

    /// <summary>Moves aside without any delay.</summary>
    protected void Shift(Vector3 way) => place.Value += new Vector4(way, 0);

    /// <param name="swerve">How far it is pushed off its way: to the right, up.</param>
    protected void Show(Vector3 swerve)
    {
        var pose = Shown;
        // What has not moved need not be drawn anew.
        if ((pose, swerve) == shown) return;
        shown = (pose, swerve);
        MainCamera.Transform.Position = pose.Position + Vector3.Transform(swerve, pose.Rotation);
        MainCamera.Transform.Rotation = pose.Rotation;
        MainCamera.FieldOfView = pose.FieldOfView;
        ParticleCamera?.FieldOfView = pose.FieldOfView;
    }

    static Vector4 PlaceOf(CameraPose pose) => new(pose.Center, pose.FieldOfView);

    static Vector4 TurnOf(CameraPose pose) => new(pose.Yaw, pose.Pitch, pose.Distance, 0);
}
