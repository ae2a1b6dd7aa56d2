/*
 * Checks how a Puppet plays animations and how its parts choose sprites and are drawn.
 * CreatePuppet builds two parts and turns each clip of the shared text into a state of one
 * controller layer. The tests then play states by name, step the world by fixed times and read the
 * parts' positions, or look at the puppet's area and triangles.
 */
namespace Engine.Tests;

public class PuppetTests
{
    /// <summary>
    /// The strike never mentions the head, which lets the track test tell parts that a clip
    /// animates from those it leaves alone. At .5 the arm is at 8 in one clip and at 100 in the
    /// other, so the result shows which one won.
    /// </summary>
    const string Clips = """
        clip idle 1 loop
          0   arm  move 0
          .5  arm  move 8 linear
          1   arm  move 0 linear
          0   head move 0 2
        clip strike .5
          0   arm  move 0
          .5  arm  move 100 linear
        """;

    readonly Texture texture = new("paper", 10, 10);

    /// <summary>Creates a puppet with a head, and an arm in front of it. Each is a square of 10 units.</summary>
    Puppet CreatePuppet(SceneObject on)
    {
        var puppet = on.Add<Puppet>();
        // The arm is created first but has the higher order, so a drawing that followed creation
        // order would fail.
        foreach (var (name, order) in new[] { ("arm", 2), ("head", 1) })
        {
            var part = new SceneObject(name, on).Add<PuppetPart>();
            (part.Sprite, part.Order) = (new Sprite(name, texture), order);
        }
        var reader = new ClipReader();
        reader.Read(Clips, "test");
        // Each state bears its clip's name, and that is the name the tests give to Play.
        puppet.Moves = new AnimatorController("test", new AnimatorLayer("Base Layer", reader.Clips.Select(clip => new AnimatorState(clip.Name, clip))));
        return puppet;
    }

    [Fact]
    public void AnimationCanStartInTheMiddle()
    {
        using var world = new World();
        // The start is a fraction of the length: 0.5 of 0.5 seconds is 0.25.
        Assert.Equal(0.25f, CreatePuppet(new SceneObject("puppet")).Play("strike", from: 0.5f).Time);
    }

    [Fact]
    public void CompletedIsRaisedAfterEachCycleAndCanStartAnotherAnimation()
    {
        using var world = new World();
        var puppet = CreatePuppet(new SceneObject("puppet"));
        var log = new List<string>();
        var arm = puppet.Object.Child("arm")!.Transform;

        var strike = puppet.Play("strike");
        // Removes itself first so that it answers just one completion, then starts another
        // animation from inside the event, which the puppet has to allow.
        void Follow()
        {
            strike.Completed -= Follow;
            log.Add("struck");
            puppet.Play("idle", loops: true).Completed += () => log.Add("breathed");
        }
        strike.Completed += Follow;
        Assert.Equal(0.5f, strike.Length);
        world.Step(1, 0.25f);
        Assert.Equal(50, arm.LocalPosition.X, 0.01f);
        world.Step(1, 0.25f);
        Assert.Equal(["struck"], log);
        // 6 * 0.25 = 1.5 seconds of the loop, the middle of its second cycle, where the arm is at
        // 8.
        world.Step(6, 0.25f);
        Assert.Equal(8, arm.LocalPosition.X, 0.01f);
        // 13 frames make 3.25 seconds, so three cycles are complete.
        world.Step(7, 0.25f);
        Assert.Equal(["struck", "breathed", "breathed", "breathed"], log);

        // An unknown name still yields an animation that completes, so code waiting for it goes
        // on. The count of 5 shows that it completes only once.
        puppet.Play("nowhere").Completed += () => log.Add("nothing");
        world.Step(3);
        Assert.Equal("nothing", log[^1]);
        Assert.Equal(5, log.Count);
    }

    [Fact]
    public void PartShowsFirstLookThatItHas()
    {
        using var world = new World();
        var puppet = CreatePuppet(new SceneObject("puppet"));
        puppet.Object.Child("arm")!.Get<PuppetPart>()!.Looks = [new PuppetLook { Name = "wave", Sprite = new Sprite("wave", texture), Offset = new Vector2(30, 0) },
            new PuppetLook { Name = "hidden" }];
        // The arm lacks the first name and takes the second, though it has the third too. Its
        // sprite spans 25 to 35 and the head starts at -5, which makes 40.
        puppet.SetLooks("unknown", "wave", "hidden");
        Assert.Equal(40, puppet.Area.Size.X);
        // This look has no sprite, so the arm is not drawn and only the head's 10 units count.
        puppet.SetLooks("hidden");
        Assert.Equal(10, puppet.Area.Size.X);
        Assert.Null(puppet.Object.Child("arm")!.Get<PuppetPart>()!.CurrentSprite);
    }

    [Fact]
    public void HigherTrackOverridesOnlyAnimatedParts()
    {
        using var world = new World();
        var puppet = CreatePuppet(new SceneObject("puppet"));
        puppet.Play("idle", loops: true);
        puppet.Play("strike", track: 1);
        world.Step(2, 0.25f);
        // After 0.5 seconds the higher track has the arm at 100, while the head keeps the 2 of the
        // lower track.
        Assert.Equal((100, 2), (puppet.Object.Child("arm")!.Transform.LocalPosition.X, puppet.Object.Child("head")!.Transform.LocalPosition.Y));
    }

    [Fact]
    public void PartsAreDrawnInOrderWithColorOfPuppet()
    {
        using var world = new World();
        var puppet = CreatePuppet(new SceneObject("puppet", Screens.Canvas().Object));
        var image = puppet.Object.Add<PuppetImage>();
        puppet.Object.Child("arm")!.Transform.LocalPosition = new Vector3(3, 0, 0);
        puppet.Object.Child("head")!.Get<PuppetPart>()!.Color = new Color(1, 0, 0);
        puppet.Alpha = 0.5f;

        var triangles = new TriangleList();
        image.Build(triangles);
        Assert.Equal(8, triangles.Vertices.Length);
        // Four vertices for each part. The head has the lower order and comes first, at -5; the
        // arm follows at 3 - 5 = -2.
        Assert.Equal((-5, -2), (triangles.Vertices[0].Position.X, triangles.Vertices[4].Position.X));
        Assert.Equal(new Color(1, 0, 0, 0.5f).ToBytes(), triangles.Vertices[0].Color);
        // The arm's right edge is at 3 + 5 = 8, so the width from -5 is 13.
        Assert.Equal(new Rect(-5, -5, 13, 10), puppet.Area);
        Assert.Same(texture, image.Texture);
    }
}
