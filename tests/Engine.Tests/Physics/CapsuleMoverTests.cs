/*
 * Drives a CapsuleMover through a small world and checks where it ends up. A test opens its World
 * first, then Room lays the floor and creates the walker, and Box adds obstacles. Walk alternates
 * a world step with a move and returns the final position, from which the asserts tell whether the
 * walker fell, stopped, slid or climbed.
 */
namespace Engine.Tests;

public class CapsuleMoverTests
{
    static CapsuleMover Room()
    {
        // The top of the floor is at y = 0. The capsule's lowest point is 0.8 - 0.75 = 0.05 above
        // its object, as much as the skin width, so a landed walker has a Y near 0.
        Box(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100));
        var mover = new SceneObject("walker") { Layer = 14 }.Add<CapsuleMover>();
        (mover.Radius, mover.Height, mover.Center, mover.SkinWidth) = (0.24f, 1.5f, new Vector3(0, 0.8f, 0), 0.05f);
        return mover;
    }

    static SceneObject Box(Vector3 position, Vector3 size, Vector3 angles = default)
    {
        var box = new SceneObject("box");
        box.Transform.Position = position;
        box.Transform.LocalAngles = angles;
        box.Add<BoxCollider>().Size = size;
        return box;
    }

    static Vector3 Walk(World world, CapsuleMover mover, Vector3 velocity, int frames = 60)
    {
        for (var i = 0; i < frames; i++)
        {
            world.Step();
            mover.Walk(velocity);
        }
        return mover.Transform.Position;
    }

    [Fact]
    public void ItFallsWalksStopsAndSlides()
    {
        using var world = new World();
        var mover = Room();
        mover.Transform.Position = new Vector3(0, 2, 0);
        Walk(world, mover, Vector3.Zero, 5);
        Assert.False(mover.IsGrounded);
        var landed = Walk(world, mover, Vector3.Zero);
        Assert.True(mover.IsGrounded);
        Assert.InRange(landed.Y, -0.01f, 0.06f);

        Box(new Vector3(3, 1, 0), new Vector3(1, 2, 50));
        var stopped = Walk(world, mover, new Vector3(2, 0, 0));
        // The wall's face is at x = 2.5. Less the radius of 0.24 that is 2.26, and less the skin
        // as well 2.21.
        Assert.InRange(stopped.X, 2.15f, 2.26f);
        var slid = Walk(world, mover, new Vector3(1, 0, 1));
        Assert.InRange(slid.X, 2.15f, 2.26f);
        Assert.InRange(slid.Z, 1.9f, 2.01f);
        Assert.InRange(Walk(world, mover, new Vector3(-1, 0, 0)).X, 0, 0.3f);
    }

    [Theory]
    [InlineData(0.25f, 0, true)]
    [InlineData(0.5f, 0, false)]
    [InlineData(0, 30, true)]
    [InlineData(0, 60, false)]
    public void ItClimbsLowStepsAndGentleSlopes(float step, float slope, bool climbs)
    {
        using var world = new World();
        var mover = Room();
        // The step begins at x = 1. The ramp rises out of the floor at x = 10 and the walker is
        // later moved to x = 9, so either obstacle is 1 ahead. A free walk covers about 3, which
        // tells a climb from a stop.
        if (step > 0) Box(new Vector3(6, step / 2, 0), new Vector3(10, step, 10));
        else Box(new Vector3(1, 0, 0), new Vector3(20, 0.02f, 10), new Vector3(0, 0, slope)).Transform.Position += new Vector3(9, 0, 0);
        Walk(world, mover, Vector3.Zero, 10);
        if (slope > 0) mover.Transform.Position += new Vector3(9, 0, 0);
        var from = mover.Transform.Position;
        var end = Walk(world, mover, new Vector3(1.5f, 0, 0)) - from;
        Assert.Equal(climbs, end.X > 2.5f);
        Assert.Equal(climbs, end.Y > 0.2f);
        Assert.True(mover.IsGrounded);
    }
}
