namespace Kelto.UltimateSkill;

/// <summary>Lets cameras look where one does that was moved in a drawing program, whose axes are others.</summary>
public sealed class UltimateSkillEngineCamera : Component
{
    Camera? moved;

    public void Initialize(Camera camera) => moved = camera;

    protected override void OnLateUpdate()
    {
        if (moved == null) return;
        var angles = moved.Transform.WorldAngles;
        Transform.Position = moved.Transform.Position;
        Transform.WorldAngles = new Vector3(angles.Z, angles.Y - 90, -angles.X);
        foreach (var camera in Object.GetAllBelow<Camera>()) camera.FieldOfView = moved.FieldOfView;
    }
}
