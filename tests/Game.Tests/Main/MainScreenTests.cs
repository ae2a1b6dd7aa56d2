/*
 * Tests the main screen and what surrounds it: news, banners, navigation, the secretary's lines,
 * the player's profile and behaviour when requests fail. Most tests begin with MainScreen.Enter,
 * which already claims the daily reward and closes the news. Tests about the arrival itself log in
 * step by step instead. Menus gives access to the navigation, and small Page objects stand for
 * screens where only the history matters. Time, server and input are controlled by the test, so
 * waits depend on visible results and not on real time.
 */
using Kelto.MainScene;
using static Kelto.Tests.MainScreen;

namespace Kelto.Tests;

public class MainScreenTests
{
    static MainManager Menus => MainManager.GetInstance()!;

    /// <summary>
    /// Null while no music is set, so a wait for a certain title just continues.
    /// </summary>
    static string? Music => AudioController.Instance!.NowBGM?.clip?.Name;

    [Fact]
    public void NewsAppearOnceAndHiddenBannerStaysHidden() => GameClient.Play(async game =>
    {
        await Enter(game);
        User.AnnouncementNetwork.AnnouncementDict[1].IsPopout = true;
        // The widest possible dates keep all the banners current, whatever the date of the test
        // run.
        foreach (var banner in User.AnnouncementNetwork.BannerDict.Values)
            (banner.StartDate, banner.EndDate) = (DateTime.MinValue, DateTime.MaxValue);
        Menus.topMainUIControl.OpenNormalNewsUI(null);
        Assert.Equal("燈亮了，請進", game.Text("Sheet/Page"));
        await game.Tap("Tabs/EventTab");
        Assert.Equal("山上的鐘聲", game.Text("Sheet/Page"));
        await game.Tap("Sheet/Close");
        // Closing the news sheet uncovers the banner page. "Never" hides the banner that is shown
        // at that moment.
        await game.Tap("BannerPage/Never");
        await LeaveNews(game);
        await game.Until(() => game.Text("TalkLines/Mouth") is not null);

        await game.Tap("Season/News");
        await game.Tap("Sheet/Close");
        await game.Until(() => Scenes.FindObject("BannerPage") is not null);
        // The hidden banner must not return when the player opens the news again, so another
        // picture is expected.
        Assert.Equal("fair_news", Scenes.Find<AnnouncementUI>()!.BannerNewsImg.Sprite!.Name);
        await LeaveNews(game);

        var closed = 0;
        Menus.topMainUIControl.OpenNormalNewsUI(() => closed++);
        // Nothing is left to pop up. The callback must then run at once and exactly once, and no
        // window may open, or whatever waits for the news would be stuck.
        Assert.Equal((1, null), (closed, Scenes.FindObject("Announcements")));
    });

    [Fact]
    public void OnlyEnabledNoticesAreShown() => GameClient.Play(async game =>
    {
        await game.Start();
        var wishes = ConfigTools.UserConfig!.optionSetting;
        // The wishes must be set before the login, because the notices appear on arrival at the
        // main screen.
        wishes.isOfficialNotice = wishes.isEventNotice = wishes.isMaterialNotice = false;
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await SkipLoginBonus(game, () => game.Text("noticeUI") == "工坊今天還有免費的一次。");
        Assert.Null(Scenes.FindObject("Announcements"));
    });

    [Fact]
    public void EveryButtonOpensScreenOrExplainsWhyNot() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The paths are collected in a list first, since the loop leaves the screen on which the
        // buttons were found. News, Mail and SystemMenu are left out, and the system menu is
        // examined separately below.
        foreach (var way in Scenes.Find<FunctionButtonsUI_V2>()!.GetAllBelow<ShortcutButton>().Where(way => way.Object.Name is not ("News" or "Mail" or "SystemMenu"))
            .Select(way => $"{way.Object.Parent!.Name}/{way.Object.Name}").ToList()) await GoAndReturn(game, way);
        await game.Tap("Buttons/SystemMenu");
        Assert.Null(Scenes.FindObject("Row/Website"));
        foreach (var way in new[] { "Title" })
        {
            await game.Tap($"Row/{way}");
            Assert.NotNull(game.Text("dialogUI/Box/contentText"));
            // Hides the question without an answer, because a confirmation would leave the main
            // screen.
            Scenes.FindObject("dialogUI")!.ActiveSelf = false;
        }
        await game.Tap("System/Box/Close");
        Assert.True(Menus.IsNowShowUI(Menus.mainUIControl) && Scenes.FindObject("CurrencyBar") is not null);
    });

    [Fact]
    public void ReturnButtonLeadsThroughScreenHistory() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (map, list, window, question) = (Add("Map"), Add("List"), Add("Window"), Add("Question"));
        // Two different arguments make it possible to tell the two visits to the same list apart.
        var (first, second) = (new EventArgs(), new EventArgs());
        Menus.OpenUI(map, null);
        // This action must wait for the main screen and not run on other screens.
        var hasNews = false;
        Menus.OnMainScreen(() => hasNews = true);
        // The level changes while the main screen is hidden. The card must show the new value
        // after the return.
        User.Player.Level = 12;
        await game.Frames(1);
        Assert.True(Scenes.FindObject("Ways/Toggle") is not null && Scenes.FindObject("Buttons/SystemMenu") is null && Scenes.FindObject("CurrencyBar/Counter(Clone)") is null);
        Menus.OpenUI(list, first);
        Menus.OpenUI(list, second);
        Menus.OpenSameLevelUI(window, null);
        Menus.ReturnPrevUI();
        // The window took the place of the second list entry, since it was opened on the same
        // level. The history was main, map, list with first, window, so one step back leads to the
        // list with first and not with second.
        Assert.True(Menus.IsNowShowUI(list) && list.uiEvent == first && !window.IsVisible());
        Menus.ReturnPrevUI();
        Assert.True(Menus.IsNowShowUI(map) && Menus.IsPreviousUI(Menus.mainUIControl));

        Menus.OpenPopOutUI(window);
        Menus.OpenPopOutUI(question);
        // Only the topmost window takes input. Closing it gives the input back to the one below,
        // and in the end to the map.
        Assert.Equal((false, false, true), (map.TakesInput, window.TakesInput, question.TakesInput));
        Menus.CloseNowPopOutUI();
        Assert.Equal((false, true, false), (map.TakesInput, window.TakesInput, question.IsVisible()));
        Menus.OpenPopOutUI(question);
        Menus.CloseAllPopOutUI();
        // Closing once more with no window open must change nothing.
        Menus.CloseNowPopOutUI();
        Assert.Equal((true, false, false), (map.TakesInput, window.IsVisible(), question.IsVisible()));

        Assert.False(hasNews);
        Menus.ClearAllUIHistory();
        // With an empty history, the way back leads to the main screen. Only now may the waiting
        // action run.
        Menus.ReturnPrevUI();
        await game.Frames(2);
        Assert.Equal((true, "Lv. 12"), (hasNews, game.Text("Card/Level")));
        Assert.True(Menus.IsNowShowUI(Menus.mainUIControl) && Scenes.FindObject("Ways/Toggle") is null && Scenes.FindObject("CurrencyBar/Counter(Clone)") is not null);
    });

    [Fact]
    public void MainScreenShowsNextStageAndCurrenciesAfterStory() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Not awaited, because the story ends only after the taps that follow.
        StageTools.PlayStoryPlot(101, 101, null).Forget();
        await game.Tap("TitleCard/Ground");
        await game.Tap("ToolsRight/Skip");
        await game.Until(() => game.Text("Next/Stage") == "1-2 擋道的蓑衣");

        // A story hides the currency bar. The main screen must show it again.
        Menus.OpenUI(Add("Map"), null);
        Dialogs.HideResourcesUI();
        Menus.ReturnPrevUI();
        await game.Until(static () => Scenes.FindObject("CurrencyBar/Counter(Clone)") is not null);
    });

    [Fact]
    public void NextStageSkipsStagesClosedToday() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Gives State to all stages except the daily ones, so only these remain as the next stage.
        foreach (var row in StagePreset.Instance.Datas)
            User.StageNetwork.StageDict[row.ID] = new Networking.Stage { PresetID = row.ID, State = row.type != StageType.Daily, Achievements = new bool[3] };
        // Fixes the date, 8 January 2030, a Tuesday, since the choice depends on which daily
        // stages are open on that day. ReturnMainUI then makes the screen choose again.
        GameTimeController.GetInstance()!.StartGameTimer(new DateTime(2030, 1, 8, 12, 0, 0));
        Menus.ReturnMainUI();
        Assert.Equal("掉了一地的銅錢・初", game.Text("Next/Stage"));
    });

    [Fact]
    public void SecretaryIsSilentAfterPlayerLeavesMainScreen() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Without unread mail the secretary would have nothing to mention, and her silence would
        // prove nothing.
        await game.Until(static () => User.MailBoxNetwork.NonCompletedReadMailList.Count > 0);
        // The team screen opens by way of the main screen. There, the secretary would mention the unread mail as soon as her voice is loaded.
        ButtonFunctionTools.OpenTeamUI();
        // Gives the voice time to load, so that a late line would be noticed.
        await game.Frames(30);
        Assert.True(Menus.IsNowShowUI(Menus.teamUIControl));
        Assert.Null(game.Text("TalkLines/Mouth"));
        Assert.False(AudioController.Instance!.IsAnyCannotBeBreakVoice());
    });

    [Fact]
    public void BannerOfEndedEventExplainsAndDisappears() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The dots count from 1 and the positions from 0, so dot 2 leads to position 1.
        Scenes.FindObject("Maps/Dots/2/Off")!.Get<Button>()!.Click();
        await game.Until(() => Scenes.Find<BannerButtonUIControl>()!.eventMapUI.Position.X == 1);
        // The second visit shows that the banner and the music still work after a return.
        for (var visit = 0; visit < 2; visit++)
        {
            await game.Tap("eventMap1");
            await game.Until(static () => Scenes.Find<StageChooseUI>() is { IsClickStage: true });
            await game.Until(static () => Music == "map");
            Menus.ReturnMainUI();
            await game.Until(static () => Music == "main");
            await game.Frames(40);
        }

        // Two months later the event is over, but the banner is still on the screen. The tap must
        // explain this and then remove the banner.
        GameTimeController.GetInstance()!.StartGameTimer(DateTime.Now.AddMonths(2));
        Scenes.FindObject("Maps/Dots/1/Off")!.Get<Button>()!.Click();
        await game.Until(() => Scenes.Find<BannerButtonUIControl>()!.eventMapUI.Position.X == 0);
        await game.Tap("eventMap0");
        Assert.Equal(Tools.GetSystemText(SystemText.StageNotOpen), game.Text("dialogUI_mini"));
        Assert.Null(Scenes.FindObject("eventMap0"));
    });

    [Fact]
    public void PlayerChangesNameIntroductionAndSecretary() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("PlayerInfo/Card");
        // Eleven characters are typed, but only ten are kept, as the saved name shows.
        await Rename("一二三四五六七八九十百");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => User.Player.Name == "一二三四五六七八九十" && game.Text("Card/Name") == User.Player.Name);

        // A character outside the permitted set is refused after the confirmation, with a second
        // dialog.
        await Rename("霧😀");
        await game.Tap("dialogUI/Box/Buttons/button1");
        Assert.Equal(Tools.GetSystemText(SystemText.IncludeIrregularChar), game.Text("dialogUI/Box/contentText"));
        await game.Tap("dialogUI/Box/Buttons/button1");
        await Rename("霧裡");
        // button2 declines the new name, and the field must show the saved one again.
        await game.Tap("dialogUI/Box/Buttons/button2");
        Assert.Equal("一二三四五六七八九十", game.Text("NameField/Field/Area/Label"));

        await game.Tap("IntroductionField/Edit");
        await game.Type("路過的人");

        var other = User.SabrelNetwork.SabrelDict.Values.First(unit => unit.ID != User.Player.SecretaryID);
        // Remembered to show later that the picture changes together with the secretary.
        var icon = Scenes.Find<PlayerUI>()!.m_icon.Sprite;
        // This tap ends the editing of the introduction and also presses the button.
        await game.Tap("Secretary/EditSecretary");
        await game.Until(() => User.Player.SelfIntroduction == "路過的人");
        // Gives the slot of the wanted unit a name of its own, so that the path of the tap finds
        // exactly this one.
        Scenes.Find<CharacterListUI>()!.slotDict[other.ID].Object.Name = "Wanted";
        await game.Tap("Units/GridManager/Viewport/Content/Wanted");
        await game.Until(() => Scenes.FindObject("Living")?.GetBelow<SpineObj>()?.Object.Name.StartsWith(SabrelPreset.Instance.Find(other.PresetID)!.cg) == true);
        Assert.NotEqual(icon, Scenes.Find<PlayerUI>()!.m_icon.Sprite);
        // Speeds up the game, so the next line of the new secretary comes soon.
        GameTime.SetTimeScale(60);
        await game.Until(() => game.Text("TalkLines/Mouth") is not null);

        // Stops at the open question, so each caller decides whether to confirm or decline.
        async Task Rename(string name)
        {
            await game.Tap("NameField/Edit");
            await game.Type(name);
            await game.Press(Key.Enter);
            await game.Until(() => game.Text("dialogUI/Box/contentText") is not null);
        }
    });

    /// <summary>The client gets no response to its request for the login bonus. It continues with the news and shows no error.</summary>
    [Fact]
    public void FailedLoginBonusRequestDoesNotBlockMainScreen() => GameClient.Play(async game =>
    {
        await game.Start();
        // Both addresses are remembered before the detour, to restore them at the end while the
        // forwarding server still exists.
        var (server, content) = (new Uri(User.NetworkConfig.ServerURL), new Uri(NetworkConfig.Develop_CDN_Url));
        // Passes all other answers on unchanged. Only the requests for the login bonus and for new
        // mail end with a closed connection.
        using var line = TestServer.Forward(server, static (path, answer)
            => Task.FromResult(path is "account/checkloginbonus" or "mailbox/checkmail" ? new TestServer.Answer("", ClosesConnection: true) : answer));
        NetworkConfig.Connect(line.Address, content);
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Until(static () => Scenes.FindObject("Announcements") is not null);
        await MainScreen.LeaveNews(game);
        // Waits a little longer, because an error dialog could still appear after the news.
        await game.Frames(60);
        Assert.Null(game.Text("dialogUI"));
        NetworkConfig.Connect(server, content);
    });

    [Fact]
    public void EarlyTapDoesNotSkipLoginBonus() => GameClient.Play(async game =>
    {
        await game.Start();
        // Holds the answer back while the function runs. So the main screen is already visible,
        // but the client does not yet know about the bonus.
        await game.BeforeResponse("account/checkloginbonus", async () =>
        {
            await game.Tap("m_loginButton");
            await game.Tap("m_userTermUIEnterBtn");
            await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true } && !LoadUI.HidesScreen);
            // Sends a bare click to the position of the button. It must have no effect as long as
            // the answer is missing.
            InputFeed.MovePointer(Scenes.FindObject("Buttons/Armory")!.Rect.GetScreenCenter());
            InputFeed.Set(Key.MouseLeft, isDown: true);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await game.Frames(5);
            Assert.True(Menus.IsNowShowUI(Menus.mainUIControl));
        });
        await SkipLoginBonus(game, static () => Scenes.FindObject("Announcements") is not null);
    });

    [Fact]
    public void SecretarySaysAllLinesInTurnWithoutLoweringMusic() => GameClient.Play(async game =>
    {
        await Enter(game);
        var secretary = User.SabrelNetwork.SabrelDict[User.Player.SecretaryID].PresetID;
        var texts = TalkLinePreset.Instance.GetTalkLinePreset(secretary, TalkLineScene.Main, TalkLineState.Null, TalkLineRelationShip.General)!.generallines;
        GameTime.SetTimeScale(30);
        var lines = new List<string>();
        // Collects two full rounds. With three lines, six are collected, and the halves are
        // compared below.
        while (lines.Count < 2 * texts.Length)
        {
            await game.Until(() => game.Text("TalkLines/Mouth") is not null);
            // The secretary can also say other things, such as a remark about mail. Only her
            // general lines count.
            if (game.Text("TalkLines/Mouth") is { } line && texts.Contains(line)) lines.Add(line);
            // Waits until the line is gone, otherwise the same one would be counted several times.
            await game.Until(() => game.Text("TalkLines/Mouth") is null);
        }
        // Sorted, the first round must equal the list of texts, so no line is missing or repeated.
        // Unsorted, the second round must equal the first, so the order stays the same.
        Assert.Equal(texts.Order(), lines[..texts.Length].Order());
        Assert.Equal(lines[..texts.Length], lines[texts.Length..]);
        Assert.False(AudioController.Instance!.Object.Child("VoiceAudioSource")!.Get<AudioSource>()!.VoicesLowerMusic);
    });

    [Fact]
    public void FailedMailRequestLeavesNoOverlay() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.StopServer();
        await game.Tap("Buttons/Mail");
        await game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");
        // The shade that covers the screen during the request must also disappear if the request
        // fails.
        Assert.Null(Scenes.FindObject("Ways/Shade"));
        await game.StartServer();
    });

    /// <summary>Runs the main screen 60 times faster than normal and measures its objects and its memory.</summary>
    [Fact]
    public void MainScreenLeaksNoMemory() => GameClient.Play(async game =>
    {
        await Enter(game);
        GameTime.SetTimeScale(60);
        // Waits for a line to begin, not just to be visible, so the measurement starts at a known
        // point of her speech.
        await game.Until(() => game.Text("TalkLines/Mouth") is null);
        await game.Until(() => game.Text("TalkLines/Mouth") is not null);
        await game.Frames(300);
        var (objects, growths) = (Count(), new List<long>());
        for (var part = 0; part < 3; part++)
        {
            // The argument forces a collection first, so only memory that is still in use is
            // compared.
            var bytes = GC.GetTotalMemory(true);
            await game.Frames(600);
            growths.Add(GC.GetTotalMemory(true) - bytes);
        }
        Assert.Equal(objects, Count());
        // A new thread allocates its buffers only once, but a leak grows in every part of the test. So the part with the smallest growth counts.
        Assert.InRange(growths.Min(), long.MinValue, 150_000);

        // Inactive objects count too, otherwise hidden leftovers would not be noticed.
        static int Count() => Scenes.FindAll<Component>(withInactive: true).Count;
    });

    static Page Add(string name) => new SceneObject(name).Add<Page>();

    /// <summary>
    /// A screen without content that records whether it may take input. It starts with true, so a
    /// page that nobody has blocked counts as usable.
    /// </summary>
    sealed class Page : UIControl
    {
        public bool TakesInput { get; private set; } = true;

        public override void ShowUI(EventArgs? e)
        {
            // Keeps the argument, so the test can see with which one the page was shown last.
            uiEvent = e;
            base.ShowUI(e);
        }

        public override void EnableInteractable(bool enable) => TakesInput = enable;

        /// <summary>
        /// Empty because the tests judge a page only by EnableInteractable.
        /// </summary>
        public override void EnableBlocksRaycasts(bool enable)
        {
        }
    }
}
