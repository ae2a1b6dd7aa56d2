namespace Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly World world = new();
    readonly ParticleSystem sparks = new SceneObject("sparks").Add<ParticleSystem>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhatFliesEndsItsFlightAfterTheStop()
    {
        (sparks.Rate, sparks.Lifetime, sparks.Loops) = (30, 1, true);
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
    public void ARoundEndsByItselfAndStartsAnewWithTheObject()
    {
        (sparks.Burst, sparks.Duration, sparks.Lifetime) = (10, 0.5f, 0.2f);
        world.Step(1);
        Assert.Equal(10, sparks.Count);
        world.Step(20);
        Assert.False(sparks.IsPlaying);

        sparks.Object.ActiveSelf = false;
        sparks.Object.ActiveSelf = true;
        world.Step(1);
        Assert.Equal(10, sparks.Count);
    }

    [Fact]
    public void ASeedGivesTheSamePictureEachTime()
    {
        (sparks.Burst, sparks.Speed, sparks.Seed) = (20, new Spread(1, 4), 7);
        sparks.Simulate(0, restarts: true);
        sparks.Simulate(0.3f);
        var first = sparks.Bounds;
        sparks.Simulate(0, restarts: true);
        sparks.Simulate(0.3f);
        Assert.Equal(first, sparks.Bounds);
        Assert.False(first.Size.Length() < 0.5f);
    }
}
