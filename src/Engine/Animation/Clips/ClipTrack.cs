namespace Engine;

enum TrackKind
{
    /// <summary>Offset from the authored position, in the coordinates of the parent.</summary>
    Move,

    /// <summary>Angles in degrees, applied around z, then x, then y.</summary>
    Turn,

    /// <summary>Angles in degrees in the order that suits limbs: around the own axis, then sideways, then forward and back.</summary>
    Bend,

    /// <summary>Position of a foot, relative to its position in the rest pose. The leg joints follow.</summary>
    Step,

    /// <summary>Position of the object in a hand, relative to the ground below the center of the character. The arm joints follow.</summary>
    Reach,

    /// <summary>
    /// Direction of an object, relative to the animated object instead of the parent: angles up, sideways and around its own axis. The fourth number moves it
    /// in that direction.
    /// </summary>
    Aim,

    /// <summary>
    /// The second hand on an object that the other hand carries: distance along the object, and looseness from 0 to 1. The arm joints follow.
    /// </summary>
    Grip,

    /// <summary>Factor for the authored scale.</summary>
    Scale,

    /// <summary>A number or color of a component.</summary>
    Value,
}

/// <summary>Animates one property of one object.</summary>
/// <param name="Part">Name or path of a child object; "." for the animated object itself.</param>
/// <param name="Other">
/// For <see cref="TrackKind.Value"/>, the component and member, such as "Image.Color". For <see cref="TrackKind.Grip"/>, the object that the other hand
/// carries. Otherwise empty.
/// </param>
sealed record ClipTrack(string Part, TrackKind Kind, string Other, Curve Curve)
{
    const float HalfRadians = MathF.PI / 360;

    public static Quaternion Rotation(TrackKind kind, Vector4 value) => kind switch
    {
        TrackKind.Turn => Angles.ToRotation(value.AsVector3()),
        TrackKind.Aim => Angles.ToRotation(new Vector3(-value.X, value.Y, value.Z)),
        _ => Bend(value),
    };

    static Quaternion Bend(Vector4 degrees)
    {
        var (sinX, cosX) = MathF.SinCos(degrees.X * HalfRadians);
        var (sinY, cosY) = MathF.SinCos(degrees.Y * HalfRadians);
        var (sinZ, cosZ) = MathF.SinCos(degrees.Z * HalfRadians);
        return new Quaternion(sinX, 0, 0, cosX) * new Quaternion(0, 0, sinZ, cosZ) * new Quaternion(0, sinY, 0, cosY);
    }
}
