/*
 * Checks that the server's time, once set, advances with the game's elapsed time.
 */
namespace Kelto.Tests;

public class TimeTests
{
    [Fact]
    public void TheClockOfTheServerDoesNotFollowTheDevice()
    {
        using var world = new World();
        var server = new DateTime(2030, 1, 1);
        var time = new SceneObject("Time").Add<GameTimeController>();
        // Before the timer starts, Now gives the device's time.
        Assert.Equal(DateTime.Now, GameTimeController.Now, TimeSpan.FromSeconds(5));
        time.StartGameTimer(server);

        // The device's clock stands still meanwhile.
        Focus.Set(false);
        // One step of 600 seconds makes the ten minutes expected below.
        world.Step(1, seconds: 600);
        Focus.Set(true);
        Assert.Equal(server.AddMinutes(10), GameTimeController.Now, TimeSpan.FromSeconds(5));
    }
}
