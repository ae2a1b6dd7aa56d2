namespace Engine;

enum TrackKind
{
    /// <summary>Offset from the authored position, in the coordinates of the parent.</summary>
    Move,

    /// <summary>Rotation as three angles in degrees. The object turns around z first, then x, then y.</summary>
    Turn,

    /// <summary>Rotation of a limb as three angles in degrees. The limb turns around its own axis first, then sideways, then forward or back.</summary>
    Bend,

    /// <summary>Position of a foot, relative to its position in the rest pose. The leg joints follow.</summary>
    Step,

    /// <summary>Position of the object in a hand, relative to the ground below the center of the character. The arm joints follow.</summary>
    Reach,

    /// <summary>
    /// Direction in which an object points. It is relative to the animated object, even if the parent of the pointing object moves. The first three numbers are
    /// angles in degrees: up, sideways, and around the object's own axis. The fourth number moves the object in that direction.
    /// </summary>
    Aim,

    /// <summary>
    /// Lets the second hand grip an object that the other hand holds. The first number is the distance along the object, the second one the looseness from 0
    /// (firm) to 1. The arm joints follow.
    /// </summary>
    Grip,

    /// <summary>Scale of the object, as a factor of its authored scale.</summary>
    Scale,

    /// <summary>A number or color of a component.</summary>
    Value,
}

/// <summary>Animates one property of one object.</summary>
/// <param name="Part">Name or path of a child object; "." for the animated object itself.</param>
/// <param name="Other">
/// For <see cref="TrackKind.Value"/>, the component and member, such as "Image.Color". For <see cref="TrackKind.Grip"/>, the object that the other hand
/// carries. Empty for all other kinds.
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
