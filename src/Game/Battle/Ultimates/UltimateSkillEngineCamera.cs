namespace Kelto.UltimateSkill;

/// <summary>
/// Lets the rendering cameras follow the camera that the timeline moves. Also converts its rotation, because timelines come from a modelling program with other
/// axes.
/// </summary>
public sealed class UltimateSkillEngineCamera : Component
{
    Camera? moved;

    public void Initialize(Camera camera) => moved = camera;

    protected override void OnLateUpdate()
    {
        if (!moved.Exists()) return;
        var angles = moved.Transform.WorldAngles;
        Transform.Position = moved.Transform.Position;
        Transform.WorldAngles = new Vector3(angles.Z, angles.Y - 90, -angles.X);
        foreach (var camera in Object.GetAllBelow<Camera>()) camera.FieldOfView = moved.FieldOfView;
    }
}
