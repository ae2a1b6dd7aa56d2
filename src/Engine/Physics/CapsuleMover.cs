namespace Engine;

/// <summary>An upright capsule that walks: it stops at colliders, slides along them, and climbs low steps and gentle slopes.</summary>
public sealed class CapsuleMover : SolidCollider
{
    const float Gravity = 9.81f;

    float fallSpeed;

    [Authored] public float Radius { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>The whole length, round ends included.</summary>
    [Authored] public float Height { get; set => Change(ref field, value); } = 2;

    /// <summary>The steepest ground that it walks on, in degrees.</summary>
    [Authored] public float SlopeLimit { get; set; } = 45;

    /// <summary>The highest step that it climbs.</summary>
    [Authored] public float StepOffset { get; set; } = 0.3f;

    /// <summary>How far it keeps away from everything.</summary>
    [Authored] public float SkinWidth { get; set; } = 0.08f;

    /// <summary>Shorter ways are not gone.</summary>
    [Authored] public float LeastMove { get; set; } = 0.001f;

    /// <summary>Whether the last move ended on ground that it can stand on.</summary>
    public bool IsGrounded { get; private set; }

    float LeastUpright => MathF.Cos(SlopeLimit * MathF.PI / 180);

    /// <summary>Walks for a frame with a velocity. Its height is left to gravity.</summary>
    public void Walk(Vector3 velocity)
    {
        fallSpeed = (IsGrounded ? 0 : fallSpeed) + Gravity * Clock.Delta;
        Move((velocity with { Y = -fallSpeed }) * Clock.Delta);
    }

    /// <summary>Goes as much of a way as it can.</summary>
    public void Move(Vector3 way)
    {
        if (way.Length() < LeastMove) return;
        var climbed = Go(way, StepOffset, out var standsOnClimbed);
        // What is too steep to stand on is no step.
        var goes = standsOnClimbed || climbed.Y <= MathF.Max(way.Y, 0) ? climbed : Go(way, 0, out standsOnClimbed);
        IsGrounded = standsOnClimbed;
        Transform.Position += goes;
    }

    private protected override Solid Shape(Vector3 center, Vector3 scale)
        => Solid.Capsule(center, Vector3.UnitY, Height * scale.Y, Radius * MathF.Max(scale.X, scale.Z), Quaternion.Identity);

    /// <summary>Up by a step, sideways, and down to the ground again.</summary>
    Vector3 Go(Vector3 way, float step, out bool stands)
    {
        var side = way with { Y = 0 };
        if (side == Vector3.Zero) step = 0;
        var gone = Slide(Vector3.Zero, Vector3.UnitY * (MathF.Max(way.Y, 0) + step), out _);
        var lifted = gone.Y - MathF.Max(way.Y, 0);
        gone = Slide(gone, side, out _);

        var down = MathF.Max(lifted, 0) + MathF.Max(-way.Y, 0);
        var follows = IsGrounded && way.Y <= 0 ? StepOffset : 0;
        var landed = Slide(gone, -Vector3.UnitY * (down + follows), out stands);
        return stands || follows == 0 ? landed : Slide(gone, -Vector3.UnitY * down, out stands);
    }

    /// <summary>Moves on from where it has gone already, along whatever stands in the way.</summary>
    Vector3 Slide(Vector3 gone, Vector3 way, out bool stands)
    {
        stands = false;
        var wish = way.Normalized();
        for (var turn = 0; turn < 4 && way.Length() is > 1e-5f and var length; turn++)
        {
            var direction = way / length;
            if (Physics.Stop(this, Solid.Moved(gone), direction, length + SkinWidth) is not { } hit) return gone + way;

            var distance = Math.Clamp(hit.Distance + SkinWidth / MathF.Min(Vector3.Dot(direction, hit.Normal), -0.1f), 0, length);
            gone += direction * distance;
            var canStand = hit.Normal.Y >= LeastUpright;
            stands = wish.Y < 0 && (canStand || IsEdge(hit));
            if (stands) return gone;
            // Steep ground is a wall to whoever walks against it.
            var normal = canStand || wish.Y != 0 ? hit.Normal : (hit.Normal with { Y = 0 }).Normalized();
            way = direction * (length - distance);
            way -= normal * Vector3.Dot(way, normal);
            if (Vector3.Dot(way, wish) <= 0) return gone;
        }
        return gone;
    }

    /// <summary>The rounded foot touches the edge of a step aslant, though the step itself is level.</summary>
    bool IsEdge(in RayHit hit)
    {
        var onTop = hit.Point - (hit.Normal with { Y = 0 }).Normalized() * 0.01f + Vector3.UnitY * 0.01f;
        return hit.Collider.Cast(new Ray(onTop, -Vector3.UnitY), out var normal) is >= 0 and < 0.03f && normal.Y >= LeastUpright;
    }
}
