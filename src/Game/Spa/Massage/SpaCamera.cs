namespace Kelto.SpaScene;

/// <summary>Goes to where one sees what is seen to, and lets the light glow as the ache goes.</summary>
public sealed class SpaCamera : Component
{
    const float Calm = 0.25f, Glowing = 0.7f, Pace = 6;

    /// <summary>Cameras that are off and only tell places, in the order of <see cref="AcheArea"/>.</summary>
    [Authored] public Camera[] views = [];

    Camera mainCamera = null!;
    Grading grading = null!;
    Glide glow = new() { Value = new Vector4(Calm) };
    float goal = Calm;

    public void SwitchCam(AcheArea area)
    {
        var view = views[(int)area];
        (mainCamera.Transform.Position, mainCamera.Transform.Rotation, mainCamera.FieldOfView) = (view.Transform.Position, view.Transform.Rotation, view.FieldOfView);
        SetSoftLevel(0);
    }

    /// <param name="ratio">From 0, as ever, to 1.</param>
    public void SetSoftLevel(float ratio) => goal = float.Lerp(Calm, Glowing, ratio);

    protected override void OnCreated() => (mainCamera, grading) = (Get<Camera>()!, Get<Grading>()!);

    protected override void OnUpdate()
    {
        glow.Step(new Vector4(goal), Pace, Clock.Delta);
        grading.Bloom = glow.Value.X;
    }
}
