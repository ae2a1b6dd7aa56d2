namespace Engine;

/// <summary>Converts between rotations and angles in degrees. A positive turn about y leads from forward (+z) to the right (+x).</summary>
public static class Angles
{
    const float ToRadians = MathF.PI / 180;
    const float ToDegrees = 180 / MathF.PI;

    /// <summary>Converts three angles to a rotation. It turns around the z axis first, then around x, then around y.</summary>
    public static Quaternion ToRotation(Vector3 degrees)
        => Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    /// <summary>Returns the three angles (0 to 360) of a rotation.</summary>
    public static Vector3 FromRotation(Quaternion q)
    {
        var sinX = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        var x = MathF.Asin(sinX);
        float y, z;
        if (MathF.Abs(sinX) < 0.99999f)
        {
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        else
        {
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        return new Vector3(Wrap(x * ToDegrees), Wrap(y * ToDegrees), Wrap(z * ToDegrees));
    }

    public static Quaternion AroundAxis(Vector3 axis, float degrees)
        => axis == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * ToRadians);

    /// <summary>
    /// Returns the rotation of an object that faces in the direction <paramref name="forward"/>, with its upper side as close to <paramref name="up"/> as
    /// possible. If <paramref name="up"/> is null, this is the y axis.
    /// </summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3? up = null)
    {
        var z = forward.Normalized();
        if (z == Vector3.Zero) return Quaternion.Identity;
        var x = Vector3.Cross(up ?? Vector3.UnitY, z).Normalized();
        if (x == Vector3.Zero) return RotationBetween(Vector3.UnitZ, z);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Returns the shortest rotation from one direction to another.</summary>
    public static Quaternion RotationBetween(Vector3 from, Vector3 to)
    {
        from = from.Normalized();
        to = to.Normalized();
        var dot = Vector3.Dot(from, to);
        if (dot < -0.99999f)
        {
            var side = Vector3.Cross(from, MathF.Abs(from.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY);
            return AroundAxis(side, 180);
        }
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + dot));
    }

    /// <summary>Returns the angle between two vectors, from 0 to 180 degrees; 0 if one of them has no length.</summary>
    public static float AngleBetween(Vector3 a, Vector3 b)
    {
        var length = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return length < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / length, -1, 1)) * ToDegrees;
    }

    /// <summary>Returns the shortest turn from one angle to another, from -180 to 180 degrees.</summary>
    public static float Difference(float from, float to) => Wrap(to - from + 180) - 180;

    public static float Wrap(float degrees)
    {
        degrees %= 360;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
