using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>
/// Taps at random to find errors in situations that no other test covers. The tests take minutes, so they run only by name: <c>./test RestlessPlayerTests</c>.
/// </summary>
public class RestlessPlayerTests
{
    readonly Queue<string> taps = new();

    /// <summary>Requests that are sent in the background. Every other request covers the screen, because the next step would start over another screen.</summary>
    static readonly HashSet<string> background =
    [
        "Tutorial/TutorialQuest", "quest/refreshquestlist", "errand/geterranddata", "workshop/getworkshopdata", "mailbox/checkmail", "mailbox/readMail",
        "dorm/getfavorabilityevent", "dorm/dofavorabilityevent", "dorm/getstoryevent", "dorm/savedorminfomation", "dorm/savedormcharacter", "dorm/savedormitorydata",
        "sabrel/setsabrellock", "account/checkloginbonus", "account/getservertime", "team/modify", "stage/battlefinished", "illustration/CheckUnlockPlot",
        "shop/purchaseandroid", "shop/purchaseconfirm", "shop/getshoppresetdata",
    ];

    readonly List<string> pending = [];

    /// <summary>Answers are 150 ms late, and the line loses some of them. In the end the client knows what the server knows, all the same.</summary>
    [Theory(Explicit = true)]
    [InlineData(1, 20)]
    [InlineData(2, 20)]
    [InlineData(3, 20)]
    [InlineData(4, 0)]
    [InlineData(5, 0)]
    [InlineData(6, 0)]
    [InlineData(7, 0)]
    [InlineData(8, 0)]
    [InlineData(9, 0)]
    public void WhateverIsTappedNothingFails(int seed, int losses) => GameClient.Play(async game =>
    {
        var (random, luck) = (new Random(seed), new Random(seed));
        await MainScreen.Enter(game);
        var (server, content) = (new Uri(User.NetworkConfig.ServerURL), new Uri(NetworkConfig.Develop_CDN_Url));
        using var line = TestServer.Forward(server, async (path, answer) =>
        {
            lock (pending) pending.Add(path);
            await Task.Delay(150);
            lock (pending) pending.Remove(path);
            return losses > 0 && luck.Next(losses) == 0 ? new TestServer.Answer("", ClosesConnection: true) : answer;
        });
        NetworkConfig.Connect(line.Address, content);
        game.ContinueDuringLoads();
        for (var i = 0; i < 1000; i++)
        {
            // One of each name, or most taps would go to the longest list.
            var widgets = Scenes.FindAll<Control>().Where(IsOpen).GroupBy(static widget => widget.Object.Name).ToList();
            var widget = widgets.Count > 0 && random.Next(12) > 0 ? widgets[random.Next(widgets.Count)].First() : null;
            // After a lost answer, a dialog may be open while the request is repeated.
            if (losses == 0 && !LoadUI.IsNeeded) CheckThatNobodyWaits();
            await Tap(game, random, widget);
            if (random.Next(12) == 0) InputFeed.Type("霧a1");
        }
        NetworkConfig.Connect(server, content);
        // After the last tap, a place may begin to load some frames later.
        await game.Frames(30);
        await game.Until(static () => !LoadUI.IsNeeded && GameManager.GetInstance() is { m_hasInit: true });
        if (User.Player.ID == 0) return;
        User.TeamNetwork.AddModifiedTeams();
        Assert.True(await User.TeamNetwork.SendModifyTeam());
        await PlayerTests.AssertServerHasSameData();
    });

    [Theory(Explicit = true)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhateverIsTappedABattleComesToItsEnd(int seed) => GameClient.Play(async game =>
    {
        var random = new Random(seed);
        await BattleField.StartTestBattle(game, stage: 104, level: 20, 1, 4, 7, 12, 2);
        for (var i = 0; i < 500 && BattleManager.GetInstance() is { currentState: not GameOverBattleState, Fight.Characters: var fighters }; i++)
        {
            var (widgets, units) = (Scenes.FindAll<Control>(), fighters.GetAllCharacter());
            if (random.Next(15) == 0) units[random.Next(units.Count)].SetUnyoungValue(100);
            if (random.Next(15) == 0) InputFeed.Set(Key.MouseRight, isDown: random.Next(2) == 0);
            if (random.Next(2) == 0) BattleField.Tap(units[random.Next(units.Count)]);
            await Tap(game, random, random.Next(2) == 0 && widgets.Count > 0 ? widgets[random.Next(widgets.Count)] : null);
        }
        InputFeed.Set(Key.MouseRight, isDown: false);
        if (BattleManager.GetInstance() is { SBAI: false } battle) battle.ToggleAutoBattle();
        await game.Until(static () => BattleManager.GetInstance() is null || Scenes.FindObject("EndUI/Leave") is not null, string.Join(", ", taps));
    });

    void CheckThatNobodyWaits()
    {
        lock (pending) Assert.True(pending.TrueForAll(background.Contains), $"After {string.Join(", ", taps)}: {string.Join(", ", pending)} leaves the screen open.");
    }

    /// <summary>Whether a tap would reach it.</summary>
    static bool IsOpen(Control widget)
    {
        var place = widget.Rect.GetScreenCenter();
        return widget.IsUsable && place == Vector2.Clamp(place, Vector2.Zero, new Vector2(Screen.Width, Screen.Height))
            && Hits.First(place)?.Transform.IsBelow(widget.Transform) == true;
    }

    /// <param name="widget">Null for any place.</param>
    async Task Tap(GameClient game, Random random, Control? widget)
    {
        var place = widget?.Object.Rect.GetScreenCenter() ?? new Vector2(random.Next(Screen.Width), random.Next(Screen.Height));
        taps.Enqueue($"{widget?.Object.Parent?.Name}/{widget?.Object.Name} {place}");
        if (taps.Count > 10) taps.Dequeue();

        InputFeed.MovePointer(place);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(random.Next(3));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(random.Next(random.Next(3) == 0 ? 40 : 4));
        var errors = game.TakeErrors();
        Assert.True(errors.Count == 0, $"After {string.Join(", ", taps)}: {string.Join("\n", errors)}");
    }
}
