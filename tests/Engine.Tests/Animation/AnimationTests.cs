/*
 * Tests the Animation component, which plays plain clips without a controller. The clips are read
 * from text, and the world is stepped by fixed times, so that positions can be calculated by hand.
 * The expected values show that "move" is an offset from the object's authored position.
 */
namespace Engine.Tests;

public class AnimationTests
{
    class Bell : Component
    {
        public int Rung;

        /// <summary>
        /// Private and without callers in the code: the clip calls it by name and passes its
        /// argument as a number.
        /// </summary>
        void Ring(int times) => Rung += times;
    }

    [Fact]
    public void ClipStartsByNameOrWithItsObject()
    {
        using var world = new World();
        var reader = new ClipReader();
        reader.Read("clip sway 1 loop\n0 . move 0\n.5 . move 1 linear\n1 . move 0 linear\n0 call Ring 1\nclip leap 1\n0 . move 0\n1 . move 0 2 0 linear\n1 call Ring 10", "test");
        var template = SceneObject.Unplaced("sign");
        template.Transform.LocalPosition = new Vector3(5, 0, 0);
        var (animation, bell) = (template.Add<Animation>(), template.Add<Bell>());
        animation.Clips.AddRange(reader.Clips);
        Scenes.Active.Add(template);
        // 2.25 seconds are a quarter into the third cycle, so x is 5 + 0.5. The call at time 0 has
        // then run at 0, 1 and 2 seconds.
        world.Step(9, 0.25f);
        Assert.Equal(5.5f, template.Transform.Position.X);
        Assert.Equal(3, bell.Rung);

        // An unknown name has no effect.
        animation.Play("nothing");
        animation.Play("leap");
        world.Step(2, 0.25f);
        Assert.Equal(new Vector3(5, 1, 0), template.Transform.Position);
        // The clip ends after 1 second. Its last pose stays, its call at the very end still adds
        // 10 to the 3, and nothing is playing any more.
        world.Step(3, 0.25f);
        Assert.Equal((2, 13), (template.Transform.Position.Y, bell.Rung));
        Assert.Null(animation.Playing);

        // Activating the object again starts the first clip, as at the beginning.
        template.ActiveSelf = false;
        template.ActiveSelf = true;
        Assert.Equal("sway", animation.Playing?.Name);
    }

    [Fact]
    public void AnimatedRectangleKeepsItsAnchorsWhenScreenIsResized()
    {
        using var world = new World();
        var reader = new ClipReader();
        reader.Read("clip sway 1 loop\n0 . move 0 -10 0", "test");
        var beam = SceneObject.Unplaced("beam", isRect: true);
        (beam.Rect.AnchorMin, beam.Rect.AnchorMax) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        beam.Add<Animation>().Clips.AddRange(reader.Clips);
        var room = Screens.Canvas().Rect;
        beam.Transform.SetParent(room, keepWorld: false);
        world.Step();
        var before = room.Rect.Max.Y;
        Screen.Resize(1440, 1440);
        world.Step(2);
        // If the resize did not move the upper edge, the next check would prove nothing.
        Assert.NotEqual(before, room.Rect.Max.Y);
        Assert.Equal(room.Rect.Max.Y - 10, beam.Transform.LocalPosition.Y, 0.01f);
    }
}
