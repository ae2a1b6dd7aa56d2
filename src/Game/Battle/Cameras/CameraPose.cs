namespace Kelto.BattleScene;

/// <summary>
/// Position, direction and field of view of a camera. The position is described by the point in the middle of the view (<c>Center</c>) and the distance from
/// there.
/// </summary>
/// <param name="Yaw">Horizontal direction, in degrees.</param>
/// <param name="Pitch">Angle at which the camera looks down, in degrees.</param>
/// <param name="FieldOfView">Vertical field of view, in degrees.</param>
public readonly record struct CameraPose(Vector3 Center, float Yaw, float Pitch, float Distance, float FieldOfView)
{
    /// <summary>Half the height of the area that the camera shows, in world units. It is measured at the point in the middle of the view.</summary>
    public float HalfHeight => Distance * MathF.Tan(float.DegreesToRadians(FieldOfView / 2));

    public Quaternion Rotation => Angles.ToRotation(new Vector3(Pitch, Yaw, 0));

    /// <summary>Returns the horizontal angle (yaw) of a camera that looks in this direction, in degrees.</summary>
    public static float GetYaw(Vector3 direction) => Angles.FromRotation(Angles.LookRotation(direction with { Y = 0 })).Y;

    /// <summary>Returns a position and direction of the camera between this one and another.</summary>
    /// <param name="fraction">0 for this one, 1 for the other one, and a fraction for a value between them.</param>
    public CameraPose Interpolate(CameraPose other, float fraction) => new(Vector3.Lerp(Center, other.Center, fraction), float.Lerp(Yaw, other.Yaw, fraction),
        float.Lerp(Pitch, other.Pitch, fraction), float.Lerp(Distance, other.Distance, fraction), float.Lerp(FieldOfView, other.FieldOfView, fraction));

    public Vector3 Position => Center - Vector3.Transform(Vector3.UnitZ, Rotation) * Distance;
}
