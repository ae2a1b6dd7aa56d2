namespace Kelto.SpaScene;

/// <summary>Camera of the spa. It moves to the massaged area, and its bloom shows the progress of the massage.</summary>
public sealed class SpaCamera : Component
{
    /// <summary>Strength of the bloom at the start of a massage.</summary>
    const float MinBloom = 0.25f;

    /// <summary>Strength of the bloom at the end of a massage.</summary>
    const float MaxBloom = 0.7f;

    const float Speed = 6;

    /// <summary>Number of guests at which the spa counts as full. The camera is then at the position of <see cref="fullSpaView"/>.</summary>
    const float FullSpaGuests = 3;

    const float ApproachSpeed = 2;

    /// <summary>Disabled cameras that define the positions of the spa camera, in the order of <see cref="AcheArea"/>.</summary>
    [Authored] public Camera[] views = [];

    /// <summary>Disabled camera that defines the position for a full spa. The more guests, the closer the view is to it.</summary>
    [Authored] public Camera fullSpaView = null!;

    [Authored] public SpaBench bench = null!;

    Camera mainCamera = null!;
    Grading grading = null!;
    DampedValue glow = new() { Value = new Vector4(MinBloom) };
    float goal = MinBloom;
    DampedValue approach;
    AcheArea currentArea;

    public void SwitchCam(AcheArea area)
    {
        currentArea = area;
        LookFrom(views[(int)area]);
        SetSoftLevel(0);
    }

    /// <summary>Sets the strength of the bloom.</summary>
    /// <param name="ratio">Progress of the massage, from 0 to 1.</param>
    public void SetSoftLevel(float ratio) => goal = float.Lerp(MinBloom, MaxBloom, ratio);

    protected override void OnCreated() => (mainCamera, grading) = (Get<Camera>()!, Get<Grading>()!);

    protected override void OnUpdate()
    {
        glow.Advance(new Vector4(goal), Speed, Clock.Delta);
        grading.Bloom = glow.Value.X;
        approach.Advance(new Vector4(MathF.Min(bench.Guests.Count / FullSpaGuests, 1)), ApproachSpeed, Clock.Delta);
        if (currentArea == AcheArea.None) LookFrom(views[0]);
    }

    void LookFrom(Camera view)
    {
        var (viewTransform, closeness) = (view.Transform, currentArea == AcheArea.None ? approach.Value.X : 0);
        mainCamera.Transform.Position = Vector3.Lerp(viewTransform.Position, fullSpaView.Transform.Position, closeness);
        mainCamera.Transform.Rotation = Quaternion.Slerp(viewTransform.Rotation, fullSpaView.Transform.Rotation, closeness);
        mainCamera.FieldOfView = view.FieldOfView;
    }
}
