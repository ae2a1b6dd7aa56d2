/*
 * Moves and creates particles, which fill the first count entries of the array in no fixed order.
 * Simulate calls Move before Emit, so a new particle is not moved in the step that creates it;
 * AddParticle shifts it by its age instead. Begin resets the cycle state that Emit advances.
 */
namespace Engine;

// How particles start and move.
public sealed partial class ParticleSystem
{
    Random random = new();

    /// <summary>Number of particles that should already exist but are not emitted yet. It can be a fraction, and is less than 1 after each step.</summary>
    float pending;
    bool hasBurst;

    void Move(float seconds)
    {
        // The limit makes a long step stop a particle instead of reversing it: Drag 2 over 0.6
        // seconds gives 0, not -0.2.
        var slowing = MathF.Max(0, 1 - Drag * seconds);
        var scale = MovesWithObject ? 1 : OwnFrame.Scale;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
            {
                // The last particle fills the gap, and i steps back so that it is also updated.
                particle = particles[--count];
                i--;
                continue;
            }
            particle.Speed = particle.Speed * slowing + Gravity * (scale * seconds);
            if (Wind > 0) particle.Speed += GetWind(particle) * (Wind * scale * seconds);
            particle.Position += particle.Speed * seconds;
            particle.Angle += particle.Spin * seconds;
        }
    }

    static Vector3 GetWind(in Particle particle)
    {
        var phase = particle.Seed % 628 / 100f;
        return new Vector3(MathF.Sin(particle.Age * 1.7f + phase), MathF.Sin(particle.Age * 2.3f + phase * 2) * 0.5f, MathF.Cos(particle.Age * 1.3f + phase));
    }

    void Emit(float seconds)
    {
        if (!IsEmitting) return;
        if (!hasBurst)
        {
            hasBurst = true;
            for (var i = 0; i < Burst; i++) AddParticle(0);
        }
        var remaining = Loops ? seconds : MathF.Min(seconds, MathF.Max(0, Duration - Time));
        // Spreads the starts over the step: with Rate 10 and pending 2.5, the ages are 0.15 and
        // 0.05, and 0.5 remains.
        for (pending += Rate * remaining; pending >= 1; pending--) AddParticle((pending - 1) / Rate);
        Time += seconds;
        if (Time < Duration) return;
        if (!Loops) IsEmitting = false;
        else
        {
            // The remainder keeps the excess time: 1.1 with Duration 1 becomes 0.1.
            Time = Duration > 0 ? Time % Duration : 0;
            hasBurst = false;
        }
    }

    void AddParticle(float age)
    {
        // Particles over the limit are dropped, not postponed, because pending falls anyway.
        if (count >= Most) return;
        if (count == particles.Length) Array.Resize(ref particles, count * 2);
        var (position, direction) = GetStart();
        var frame = MovesWithObject ? Frame.World : OwnFrame;
        var speed = Vector3.Transform(direction, frame.Rotation) * (Speed.Draw(random) * frame.Scale);
        particles[count++] = new Particle
        {
            Position = frame.ToWorld(position) + speed * age,
            Speed = speed,
            Age = age,
            Lifetime = MathF.Max(Lifetime.Draw(random), 0.001f),
            Size = Size.Draw(random) * frame.Scale,
            Angle = Angle.Draw(random),
            Spin = Spin.Draw(random),
            Seed = (uint)random.Next(),
            Color = StartColor.At(Duration > 0 ? Time / Duration : 0),
        };
    }

    /// <summary>Returns the start position and direction of a new particle, in the space of the object.</summary>
    (Vector3 Position, Vector3 Direction) GetStart()
    {
        var ((position, direction), rotation) = (Shape.Sample(random, ShapeAngle), Angles.ToRotation(ShapeAngles));
        // ShapePosition is added after the rotation, so ShapeAngles does not move it.
        return (ShapePosition + Vector3.Transform(position * ShapeRadius, rotation), Vector3.Transform(direction, rotation));
    }
}
