/*
 * Runs one particle system, either frame by frame with world.Step or directly with Simulate, and
 * checks how many particles live and what space they fill. The world makes 30 frames per second,
 * so counts of frames in the tests translate into seconds. Properties are set before the first
 * step or before a restart, since the results depend on them from the first particle on.
 */
namespace Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly World world = new();
    readonly ParticleSystem sparks = new SceneObject("sparks").Add<ParticleSystem>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void ParticlesLiveOnAfterStop()
    {
        (sparks.Rate, sparks.Lifetime, sparks.Loops) = (30, 1, true);
        // After 2 seconds, with 30 particles per second living 1 second each, about 30 exist. Half
        // a second after the stop about half are left, and 16 frames later the last one is gone.
        world.Step(60);
        Assert.InRange(sparks.Count, 28, 31);

        sparks.Stop();
        world.Step(15);
        Assert.True(sparks is { IsEmitting: false, IsPlaying: true });
        Assert.InRange(sparks.Count, 13, 17);
        world.Step(16);
        Assert.False(sparks.IsPlaying);
    }

    [Fact]
    public void CycleRestartsWhenObjectIsEnabled()
    {
        (sparks.Burst, sparks.Duration, sparks.Lifetime) = (10, 0.5f, 0.2f);
        world.Step(1);
        Assert.Equal(10, sparks.Count);
        // 21 frames are 0.7 seconds, longer than the duration and the lifetime.
        world.Step(20);
        Assert.False(sparks.IsPlaying);

        sparks.Object.ActiveSelf = false;
        sparks.Object.ActiveSelf = true;
        world.Step(1);
        Assert.Equal(10, sparks.Count);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void ParticlesCanIgnoreSlowMotion(bool keepsPace, int left)
    {
        (sparks.Burst, sparks.Duration, sparks.Lifetime, sparks.KeepsPace, Clock.Scale) = (1, 0.1f, 0.1f, keepsPace, 0.05f);
        // Five frames last 0.17 seconds, but only 0.008 at this clock scale. Only the particle
        // that ignores the scale outlives its 0.1 seconds.
        world.Step(5);
        Assert.Equal(left, sparks.Count);
    }

    [Fact]
    public void SameSeedGivesSameParticles()
    {
        (sparks.Burst, sparks.Speed, sparks.Seed) = (20, new Spread(1, 4), 7);
        sparks.Simulate(0, restarts: true);
        sparks.Simulate(0.3f);
        var first = sparks.Bounds;
        sparks.Simulate(0, restarts: true);
        sparks.Simulate(0.3f);
        Assert.Equal(first, sparks.Bounds);
        // Without this, two systems whose particles never spread would also pass as equal.
        Assert.False(first.Size.Length() < 0.5f);
    }

    [Fact]
    public void ScaledObjectScalesItsParticles()
    {
        (sparks.Burst, sparks.Speed, sparks.Gravity, sparks.Seed) = (20, new Spread(1, 4), new Vector3(0, -2, 0), 7);
        sparks.Simulate(0, restarts: true);
        sparks.Simulate(0.3f);
        var size = sparks.Bounds.Size;
        // The same seed repeats the same particles, so the scale is the only difference. The
        // system is restarted afterwards to start them at the new scale.
        sparks.Transform.LocalScale = new Vector3(3);
        sparks.Simulate(0, restarts: true);
        sparks.Simulate(0.3f);
        Assert.Equal(size.X * 3, sparks.Bounds.Size.X, 0.01f);
        Assert.Equal(size.Y * 3, sparks.Bounds.Size.Y, 0.01f);
    }

    [Fact]
    public void SlowEmissionKeepsLifetimeOfEachParticle()
    {
        (sparks.Rate, sparks.Lifetime, sparks.Loops, sparks.Duration) = (2, 0.4f, true, 0.3f);
        var total = 0;
        for (var i = 0; i < 300; i++)
        {
            world.Step();
            total += sparks.Count;
        }
        // 20 particles in 10 seconds; each exists for 12 frames.
        Assert.InRange(total, 215, 245);
    }

    [Fact]
    public void UprightSystemIgnoresTiltOfItsObject()
    {
        sparks.Transform.LocalAngles = new Vector3(80, 90, 20);
        (sparks.Burst, sparks.Shape, sparks.ShapePosition, sparks.Speed, sparks.Upright) = (1, EmitterShape.Point, new Vector3(0, 1, 0.5f), 0, true);
        sparks.Simulate(0, restarts: true);
        // Only the turn of 90 degrees around the vertical axis counts, which takes (0, 1, 0.5) to
        // (0.5, 1, 0). The single particle has no speed, so the bounds give its position.
        Assert.True(Vector3.Distance(sparks.Bounds.Max, new Vector3(0.5f, 1, 0)) < 0.01f);
    }
}
