namespace Kelto.BattleScene;

/// <summary>From where a camera looks: so far from a point, at that angle, through such a lens.</summary>
/// <param name="Yaw">The way in which it looks, in degrees.</param>
/// <param name="Pitch">How steeply it looks down.</param>
/// <param name="FieldOfView">How much it sees from bottom to top, in degrees.</param>
public readonly record struct CameraPose(Vector3 Center, float Yaw, float Pitch, float Distance, float FieldOfView)
{
    /// <summary>Half the height of what it sees as far away as that point.</summary>
    public float HalfHeight => Distance * MathF.Tan(float.DegreesToRadians(FieldOfView / 2));

    public Quaternion Rotation => Angles.ToRotation(new Vector3(Pitch, Yaw, 0));

    /// <summary>The yaw of whoever looks along a direction.</summary>
    public static float YawAlong(Vector3 direction) => Angles.FromRotation(Angles.Looking(direction with { Y = 0 })).Y;

    /// <summary>A part of the way to another.</summary>
    public CameraPose Toward(CameraPose other, float share) => new(Vector3.Lerp(Center, other.Center, share), float.Lerp(Yaw, other.Yaw, share),
        float.Lerp(Pitch, other.Pitch, share), float.Lerp(Distance, other.Distance, share), float.Lerp(FieldOfView, other.FieldOfView, share));

    public Vector3 Position => Center - Vector3.Transform(Vector3.UnitZ, Rotation) * Distance;
}
