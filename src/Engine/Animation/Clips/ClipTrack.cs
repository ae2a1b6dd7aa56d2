namespace Engine;

enum TrackKind
{
    /// <summary>Away from where the part was authored.</summary>
    Move,

    /// <summary>By angles, as everywhere: about z, then x, then y.</summary>
    Turn,

    /// <summary>By angles as limbs are posed: about the part's own length, then sideways, then forward and back.</summary>
    Bend,

    /// <summary>Where a foot stands, from its place at rest; the leg follows.</summary>
    Step,

    /// <summary>Where what lies in a hand is, from the middle of the ground that the figure stands on; the arm follows.</summary>
    Reach,

    /// <summary>Up, sideways and about its own length, measured from the animated object and not from the parent; and forward that way.</summary>
    Aim,

    /// <summary>How far along what lies in the other hand this one holds it, and from 0 to 1 how loosely; the arm follows.</summary>
    Grip,

    /// <summary>Times the authored scale.</summary>
    Scale,

    /// <summary>A number or colour of a component.</summary>
    Value,
}

/// <summary>What a clip does to one property of one part.</summary>
/// <param name="Part">The name of an object below the animated one, or a path to it; "." for itself.</param>
/// <param name="Other">"Component.Member" for a <see cref="TrackKind.Value"/>, what is held for a <see cref="TrackKind.Grip"/>.</param>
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
