/*
 * Checks that SpringBone lets a chain of joints trail behind its head, settle, keep out of
 * colliders and sag under gravity. MakeBraid fills the chain and returns the spring, whose holder
 * hangs under the head. The tests move the head or a joint, step the world and judge the result by
 * Tip, which is valid only after MakeBraid.
 */
namespace Engine.Tests;

public class SpringBoneTests
{
    /// <summary>
    /// Starts empty for each test, as xUnit makes a new instance of the class for each.
    /// </summary>
    readonly List<Transform> chain = [];

    /// <summary>Creates a braid of three joints, each 0.2 units long. It hangs down from a head at a height of 1.4.</summary>
    SpringBone MakeBraid()
    {
        var head = new SceneObject("head");
        head.Transform.Position = new Vector3(0, 1.4f, 0);
        for (var i = 0; i < 3; i++)
        {
            var bone = new SceneObject("bone", i == 0 ? head : chain[^1].Object).Transform;
            bone.LocalPosition = i == 0 ? Vector3.Zero : new Vector3(0, -0.2f, 0);
            chain.Add(bone);
        }
        var holder = SceneObject.Unplaced("spring");
        var spring = holder.Add<SpringBone>();
        (spring.Root, spring.EndOffset) = (chain[0], new Vector3(0, -0.2f, 0));
        // The holder goes under the head only once root and end are set. Tests later reach the
        // head as its parent.
        holder.Transform.SetParent(head.Transform, keepWorld: false);
        return spring;
    }

    /// <summary>
    /// The last joint is only the start of the last segment, so the tip lies 0.2 beyond it: at rest
    /// 1.4 - 0.6 = 0.8 high.
    /// </summary>
    Vector3 Tip => chain[2].ToWorld(new Vector3(0, -0.2f, 0));

    [Fact]
    public void BraidFollowsHeadWithDelayAndComesToRest()
    {
        using var world = new World();
        var head = MakeBraid().Object.Parent!.Transform;
        world.Step();
        for (var i = 0; i < 4; i++)
        {
            head.Position += new Vector3(0.1f, 0, 0);
            world.Step();
        }
        Assert.True(Tip.X < head.Position.X - 0.1f, $"{Tip} does not trail behind {head.Position}.");
        // Swinging may turn the joints but not stretch the chain. The first joint is skipped
        // because it sits right at the head.
        foreach (var bone in chain.Skip(1)) Assert.Equal(0.2f, Vector3.Distance(bone.Position, bone.Parent!.Position), 0.001f);
        world.Step(120);
        Assert.Equal(head.Position.X, Tip.X, 0.003f);
        // After a jump this far the braid must be at the head within one frame, not be dragged
        // along behind it.
        head.Position += new Vector3(20, 0, 0);
        world.Step();
        Assert.Equal(head.Position.X, Tip.X, 0.01f);
    }

    [Fact]
    public void BraidStaysOutsideCollidersAndFollowsAnimation()
    {
        using var world = new World();
        var spring = MakeBraid();
        var back = new SceneObject("back").Add<SpringCollider>();
        // The tip at rest, (0, 0.8), would be about 0.11 from this centre and so inside the radius
        // of 0.2.
        back.Transform.Position = new Vector3(0.05f, 0.9f, 0);
        back.Radius = 0.2f;
        spring.Colliders = [back];
        world.Step(60);
        Assert.True(Vector3.Distance(Tip, back.Transform.Position) > 0.19f);
        back.Enabled = false;
        world.Step(120);
        Assert.Equal(0, Tip.X, 0.003f);

        for (var i = 0; i < 120; i++)
        {
            // Set anew before each frame, as an animation would do. The braid must settle around
            // this pose, with its 0.6 units stretched along +X.
            chain[0].LocalAngles = new Vector3(0, 0, 90);
            world.Step();
        }
        Assert.Equal(0.6f, Tip.X, 0.01f);
        spring.Enabled = false;
        chain[0].LocalAngles = Vector3.Zero;
        // Only the first joint was set back, so the tip returns to 0 only if the disabled spring
        // leaves the other joints straight.
        Assert.Equal(0, Tip.X, 0.001f);
    }

    [Fact]
    public void GravityActsOnlyWhenHeadLeavesRestPose()
    {
        using var world = new World();
        var spring = MakeBraid();
        spring.Gravity = new Vector3(0, -9.8f, 0);
        world.Step();
        world.Step(60);
        Assert.Equal(0.8f, Tip.Y, 0.001f);
        spring.Object.Parent!.Transform.LocalAngles = new Vector3(0, 0, 90);
        world.Step(120);
        // Without gravity the turned braid would end at a height of 1.4, and hanging freely at
        // 0.8. The range asks for a sag between them.
        Assert.InRange(Tip.Y, 1.1f, 1.35f);
        Assert.InRange(Tip.X, 0.45f, 0.6f);
    }
}
