/*
 * Checks how GameTimeController takes over the server's time when the focus returns, and how
 * relative dates in a table follow the game day. StartGameTimer sets the starting time, and the
 * tests then run the World until the expected time or text appears.
 */
namespace Kelto.Tests;

public class TimeTests
{
    /// <summary>
    /// While the player was away, the device may have been in standby, or its clock may have been set. If the server does not respond, the previous time
    /// continues.
    /// </summary>
    [Fact]
    public void ServerTimeIsRequestedWhenPlayerReturns()
    {
        var answer = """{"error": 0, "data": {"ServerTime": "2030-01-01T10:00:00"}}""";
        // The lambda reads the variable at each request, so assigning it later changes the next
        // reply.
        using var session = new Session((_, _) => answer);
        var time = new SceneObject("Time").Add<GameTimeController>();
        Assert.Equal(DateTime.Now, GameTimeController.Now, TimeSpan.FromSeconds(5));
        Focus.Set(false);
        // Starts at midnight, so reaching 10:00 during the wait requires the server's reply.
        time.StartGameTimer(new DateTime(2030, 1, 1));
        Focus.Set(true);
        session.World.Run(() => MainThread.Until(() => GameTimeController.Now >= new DateTime(2030, 1, 1, 10, 0, 0)));

        answer = """{"error": 0, "data": {}}""";
        Focus.Set(false);
        Focus.Set(true);
        session.World.Run(() => MainThread.Delay(0.2));
        Assert.Equal(new DateTime(2030, 1, 1, 10, 0, 0), GameTimeController.Now, TimeSpan.FromSeconds(5));
    }

    [Fact]
    public void RelativeDatesAreUpdatedOnNewDay()
    {
        using var files = new TableFiles();
        var time = new SceneObject("Time").Add<GameTimeController>();
        // The game day changes at 04:00. At 03:59 on March 1 the date is still 02-28, and a minute
        // later it is 03-01.
        time.StartGameTimer(new DateTime(2030, 3, 1, 3, 59, 0));
        files.Write("EventBanner", """[{"ID": 1, "BannerImage": "@(MM-dd)"}]""").Load(EventBannerPreset.Instance.InitializeAsync);
        Assert.Equal("02-28", EventBannerPreset.Instance.Find(1)!.BannerImage);
        time.StartGameTimer(new DateTime(2030, 3, 1, 4, 0, 0));
        // The table is not loaded again here, so the new day itself must update the text.
        files.World.Run(() => MainThread.Until(() => EventBannerPreset.Instance.Find(1)!.BannerImage == "03-01"));
    }
}
