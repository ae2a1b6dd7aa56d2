namespace Kelto.SpaScene;

/// <summary>Goes to where one sees what is seen to, and lets the light glow as the ache goes.</summary>
public sealed class SpaCamera : Component
{
    const float Calm = 0.25f, Glowing = 0.7f, Pace = 6;

    /// <summary>So many who rest are a company.</summary>
    const float Few = 3;

    const float ApproachPace = 2;

    /// <summary>Cameras that are off and only tell places, in the order of <see cref="AcheArea"/>.</summary>
    [Authored] public Camera[] views = [];

    /// <summary>To where the view of the whole place comes as guests arrive.</summary>
    [Authored] public Camera company = null!;

    [Authored] public SpaBench bench = null!;

    Camera mainCamera = null!;
    Grading grading = null!;
    Glide glow = new() { Value = new Vector4(Calm) };
    float goal = Calm;
    Glide approach;
    AcheArea seen;

    public void SwitchCam(AcheArea area)
    {
        seen = area;
        LookFrom(views[(int)area]);
        SetSoftLevel(0);
    }

    /// <param name="ratio">From 0, as ever, to 1.</param>
    public void SetSoftLevel(float ratio) => goal = float.Lerp(Calm, Glowing, ratio);

    protected override void OnCreated() => (mainCamera, grading) = (Get<Camera>()!, Get<Grading>()!);

    protected override void OnUpdate()
    {
        glow.Advance(new Vector4(goal), Pace, Clock.Delta);
        grading.Bloom = glow.Value.X;
        approach.Advance(new Vector4(MathF.Min(bench.Guests.Count / Few, 1)), ApproachPace, Clock.Delta);
        if (seen == AcheArea.None) LookFrom(views[0]);
    }

    void LookFrom(Camera view)
    {
        var (place, near) = (view.Transform, seen == AcheArea.None ? approach.Value.X : 0);
        mainCamera.Transform.Position = Vector3.Lerp(place.Position, company.Transform.Position, near);
        mainCamera.Transform.Rotation = Quaternion.Slerp(place.Rotation, company.Transform.Rotation, near);
        mainCamera.FieldOfView = view.FieldOfView;
    }
}
