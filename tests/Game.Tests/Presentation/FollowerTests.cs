/*
 * Checks components that follow another object or a particle system. The tests build small scenes
 * by hand and advance them with world.Step, so positions, colours and end times follow from the
 * number and length of the steps.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed class FollowerTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void FollowerIsDestroyedWithItsTarget()
    {
        var target = new SceneObject("leader");
        target.Transform.Position = new Vector3(3, 0, 0);
        var (follower, fixedFollower) = (new SceneObject("follower").Add<SetEffectPosition>(), new SceneObject("stays").Add<SetEffectPosition>());
        (follower.Parent, follower.Offset) = (target, Vector3.UnitY);
        (fixedFollower.Parent, fixedFollower.Offset, fixedFollower.IsStay) = (target, Vector3.UnitY, true);
        // The followers take their position during steps, so the target may move only after these.
        // Otherwise the one with IsStay would not show the first position.
        world.Step(2);
        target.Transform.Position = new Vector3(5, 0, 0);
        world.Step();
        // The follower is at the new position plus its offset. The one with IsStay keeps the
        // target's first position, without the offset.
        Assert.Equal((new Vector3(5, 1, 0), new Vector3(3, 0, 0)), (follower.Transform.Position, fixedFollower.Transform.Position));
        target.Destroy();
        world.Step(2);
        Assert.True(!follower.Exists() && !fixedFollower.Exists());
    }

    [Fact]
    public void ProjectionFadesAndEndsWithParticles()
    {
        var particles = new SceneObject("sparks").Add<ParticleSystem>();
        (particles.Duration, particles.Lifetime, particles.ColorOverLife) = (2, 2, new Gradient((0, Color.White), (1, Color.Black)));
        var ground = new SceneObject("ground", particles.Object).Add<Projector>();
        ground.SharedMaterial = new Material(Shader.BuiltIn("Projection"));
        ground.Object.Add<ParticleSystemProjector>();
        // Ten steps of 0.1 s reach half of the 2 s lifetime, where white to black gives about 0.5.
        // Fifteen more reach 2.5 s, past the end.
        world.Step(10, 0.1f);
        Assert.InRange(ground.Material!.Get<Color>("_MainColor").R, 0.4f, 0.6f);
        world.Step(15, 0.1f);
        Assert.False(ground.Enabled);
    }

    [Fact]
    public void LineFadesAndEndsLikeParticle()
    {
        var body = new SceneObject("line");
        var (system, line) = (body.Add<ParticleSystem>(), body.Add<LineRenderer>());
        (system.Duration, system.Lifetime, system.StartColor, system.CustomData1) = (1, 1, new Gradient((0, Color.White), (1, Color.Black)), [2, 1, 0, 0]);
        line.SharedMaterial = new Material(Shader.BuiltIn("Particle"));
        // Added last, when the particle system, the line and its material are already set up.
        body.Add<FormationLineParticleSystem>();
        world.Step(5, 0.1f);
        // After 0.5 s of a 1 s lifetime, the line has half its width and is still enabled.
        Assert.Equal((0.5f, true), (line.WidthMultiplier, line.Enabled));
        Assert.Equal(new Vector4(0, 3, 0, 0), line.SharedMaterial.Get<Vector4>("_CustomData1"));
        Assert.InRange(line.SharedMaterial.Get<Color>("_ParticleSystemColor").R, 0.4f, 0.6f);
        world.Step(15, 0.1f);
        Assert.False(line.Enabled);
    }
}
