/*
 * Drives an exploration scene from its second point to its last by tapping buttons, and checks the
 * player's movement and rotation. The scene is opened in a World, whose Run and Step let game time
 * pass between checks, so each tap needs a Step or Run before its effects can be read. Afterwards
 * the player is moved and turned directly, without a tap.
 */
using Kelto.Editors;
using Kelto.MainScene;

namespace Kelto.Tests;

public class ExplorationTests
{
    /// <summary>Walks past a battle, a treasure and a story to the last point of the map.</summary>
    [Fact]
    public void ReachedPointUnlocksNextPoint()
    {
        using var world = new World();
        world.Open("Exploration");
        world.Run(async () =>
        {
            await MainThread.Until(static () => Scenes.FindAll<ExploreInfo>().Any(static point => point.IsAvailable));
        });
        var sample = Scenes.Find<ExplorationSample>()!;
        var (points, player) = (sample.points, sample.Player);
        var legs = player.transform.Object.GetBelow<Animator>()!;

        foreach (var next in points.Skip(1))
        {
            // Before each tap, exactly one point may be interactable, the next in the list.
            Assert.Equal([next], points.Where(point => point.button.Interactable));
            world.Tap(next.button);
            world.Step(10);
            Assert.True(legs.State().IsNamed("Walk"));
            world.Run(() => MainThread.Until(() => next.IsFinished));
            Assert.True(legs.State().IsNamed("Sword"));
            Assert.Equal(next.Transform.Position.X, player.transform.Position.X, 3);
            Assert.True(next.Indicator is null && !next.plotIcon.ActiveSelf);
        }

        // Without a walking animation, the unit is at its target at once. It faces the direction in which it has moved.
        var isThere = false;
        // No Step or Run follows, so the callback must already have run when MovePostion returns.
        player.MovePostion((RectTransform)points[0].Transform, () => isThere = true, playMove: false);
        Assert.True(isThere && legs.State().IsNamed("Sword"));
        Assert.Equal(243, Yaw(), 1);
        // Only the offset from the player matters: at the same height, 0.9 sideways still gives
        // yaw 0, while 1.1 gives 63.4 and -1.1 its mirror image, 360 - 63.4 = 296.6.
        foreach (var (x, y, yaw) in new[] { (0.9f, 1, 0), (1.1f, 1, 63.4f), (-1.1f, 1, 296.6f), (0, -1, 180), (1.1f, 0, 117) })
        {
            points[2].Transform.Position = player.transform.Position + new Vector3(x, y, 0);
            player.RotatePlayer((RectTransform)points[2].Transform);
            Assert.Equal(yaw, Yaw(), 1);
        }

        float Yaw() => player.transform.Object.Child("Model")!.Transform.LocalAngles.Y;
    }
}
