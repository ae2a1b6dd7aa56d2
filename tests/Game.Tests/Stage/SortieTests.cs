/*
 * Follows the player from the map to a battle and back in a running game client: opening regions
 * and roads, unlocking stages, sweeping, and sending tired or wounded teams to rest. Most tests
 * enter through MainScreen, prepare progress by writing to User and StagePreset or by sending
 * requests, and then tap through the pages. They wait for a condition after a tap, because
 * stories, responses and animations take several frames. SkipStory ends a story that is about to
 * begin, and TapRepeatedly checks that surplus taps do no harm.
 */
using Kelto.BattleScene;
using Kelto.MainScene;
using Kelto.SpaScene;

namespace Kelto.Tests;

public sealed class SortieTests
{
    /// <summary>
    /// Paths of the list of regions and maps, and of the road inside an expanded map. The tests
    /// append the rest of the path to them.
    /// </summary>
    const string Cells = "Stages/List/Scroll/View/Content/", Map = Cells + "MapButton(Clone)/Scroll/";

    [Fact]
    public void ClearedStageUnlocksNextStageAndSweep() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Tap(Cells + "RegionButton(Clone)/Scroll/Tap");
        await game.Tap(Map + "Tap/Road/Stages/View/Content/Stage(Clone)/Plate");
        await SkipStory(game);
        await game.Until(static () => User.StageNetwork.StageDict.ContainsKey(102));
        // The first stage consists of a story, so skipping it is enough to unlock stage 102 and
        // add it to the road.
        await game.Until(static () => Scenes.Find<StageMapCell>()?.Map.Stages.Count == 2);

        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await game.Tap("Page/Team/Next");
        // The next team has no members, so the button says that a sortie is impossible, and no
        // card is in use.
        Assert.Equal("無法出擊", game.Text("Page/Team/Sortie"));
        Assert.DoesNotContain(Scenes.FindAll<CharacterSlot>(), static card => card.IsUsing);
        await game.Tap("Page/Team/Previous");
        Assert.Contains(Scenes.FindAll<CharacterSlot>(), static card => card.nameText.Object.ActiveInHierarchy);
        await game.Tap("Page/Team/Sortie");
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        BattleManager.GetInstance()!.ToggleAutoBattle();
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        await BattleField.Leave(game);
        // Winning stage 102 adds a third stage, and the map is still expanded after the return
        // from the battle.
        await game.Until(static () => Scenes.Find<StageMapCell>()?.Map is { stageIsOpen: true, Stages.Count: 3 });
        // The morale after a battle is not saved. Otherwise, a new member would begin with the morale of the previous unit in the same slot.
        Assert.Empty(User.Player.ExploreUnyongs!);

        // A stage that was won once can be swept, which means winning it again without a battle.
        var items = User.ItemNetwork;
        // Both values are read before the sweep, because the checks below compare them with the
        // state after it.
        var (tickets, level) = (items.GetItemQuantity(1101), User.SabrelNetwork.SabrelDict.Values.Sum(static unit => unit.Level));
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await game.Tap("Team/Sweep");
        await game.Tap("Runs/Plus");
        // The button is tapped four times before the response arrives. The sweep must still be
        // sent once: two runs cost two of item 1101, and a repeated request would cost more.
        await game.BeforeResponse("stage/QuickBattle", () => TapRepeatedly(game, "Before/Start", static () => true));
        await game.Until(() => game.Text("Sweeping/Box/Title") == "掃蕩完成");
        Assert.Equal(tickets - 2, items.GetItemQuantity(1101));
        Assert.True(User.SabrelNetwork.SabrelDict.Values.Sum(static unit => unit.Level) > level);
        await game.Tap("After/Done");
        await game.Until(static () => !MapUIControl.GetInstance()!.isStageUIActive);
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await game.Tap("Ways/Record");
        await game.Tap("Log/Box/Close");

        // Several quick taps lead back one level, not two.
        await TapRepeatedly(game, "Sortie/Top/Back", static () => !MapUIControl.GetInstance()!.isStageUIActive);
        // The stage page is closed, but the road behind it is still open. One more step back would
        // have closed the road too.
        Assert.True(Scenes.Find<StageChooseUI>()!.IsClickStage);
    });

    [Fact]
    public void MapsClosedByNewDayLeaveList()
    {
        // The clock is created outside the client because the test moves it during play, from
        // Sunday night to early Monday.
        var clock = new ServerClock(new DateTime(2030, 5, 12, 23, 0, 0));
        GameClient.Play(async game =>
        {
            await MainScreen.Enter(game);
            await game.Tap("FunctionButtons/Buttons/Map");
            var list = Scenes.Find<StageChooseUI>()!;
            list.SwitchStageChooseRegion("Daily");
            Assert.Equal(4, ((IListSource)list).GetItemCount());
            clock.Now = new DateTime(2030, 5, 13, 4, 0, 0);
            GameTimeController.GetInstance()!.RefreshServerTime();
            // The list is neither reopened nor switched. It must drop from four entries to two by
            // itself once the refreshed server time reports the new day.
            await game.Until(() => ((IListSource)list).GetItemCount() == 2);
        }, clock: clock);
    }

    [Fact]
    public void ExpandedRoadAndNextMapAreCompletelyVisibleOnHighScreen() => GameClient.Play(async game =>
    {
        // The size is set before the main screen opens, so the pages are laid out for 4:3 from the
        // beginning.
        Screen.Resize(1440, 1080);
        await MainScreen.Enter(game);
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Tap(Cells + "RegionButton(Clone)/Scroll/Tap");
        // The map widens gradually. Its edges are compared after it has passed a width of 1300,
        // since a map that is still narrow would fit in any case.
        await game.Until(static () => Scenes.Find<StageMapCell>() is { Map.stageIsOpen: true } map && map.Object.Rect.Width > 1300);
        Assert.True(Scenes.FindObject(Cells + "MapButton(Clone)/Ahead")!.Rect.GetScreenArea().Max.X <= Scenes.FindObject("Stages/List/Scroll")!.Rect.GetScreenArea().Max.X);
        await game.Tap(Map + "Tap/Road/Stages/View/Content/Stage(Clone)/Plate");
    });

    [Fact]
    public void TapOnNameOfRegionOpensIt() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Until(static () => Scenes.FindObject(Cells + "RegionButton(Clone)/Scroll/Slip/Name") is not null);
        await MainThread.Delay(1);
        // The pointer is placed on the name itself instead of the region's own tap area, so the
        // label must not swallow the tap. The position is read after the delay, when the list has
        // had time to settle.
        InputFeed.MovePointer(Scenes.FindObject(Cells + "RegionButton(Clone)/Scroll/Slip/Name")!.Rect.GetScreenCenter());
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(static () => Scenes.Find<StageMapCell>() is not null);
    });

    [Fact]
    public void TapOnLockedMapNamesTheStageThatUnlocksIt() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Tap(Cells + "RegionButton(Clone)/Scroll/Tap");
        await game.Tap(Cells + "MapButton(Clone)/Ahead/Shape");
        // The message is searched in all visible texts, so the test does not depend on the place
        // where it appears.
        await game.Until(static () => Scenes.FindAll<Text>().Any(static text => text.Object.ActiveInHierarchy && text.Value.Contains("1-17 水在下面")));
    });

    [Fact]
    public void BadgeOfRegionLeadsToHardMap() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        const int firstByNight = 201;
        // Stages up to 201 are entered as won, but 201 lacks its first achievement: 101 gets
        // [true, false, false] and 201 gets [false, false, false]. This leaves stage 201 as the
        // reason for the marks on the region and on the night button.
        foreach (var row in StagePreset.Instance.Datas.Where(static row => row.ID <= firstByNight))
            User.StageNetwork.StageDict[row.ID] = new Networking.Stage { PresetID = row.ID, State = true, Achievements = [row.ID < firstByNight, false, false] };
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Until(static () => Scenes.FindObject(Cells + "RegionButton(Clone)/Scroll/Mark") is not null);
        await game.Tap(Cells + "RegionButton(Clone)/Scroll/Tap");
        await game.Until(static () => Scenes.FindObject("Hours/Night/Mark") is not null);
        // The newest map expands and moves the buttons of the others. Wait for the end of the animation.
        await MainThread.Delay(1);
        await game.Tap("Hours/Night");
        // Opening the night maps removes the mark at once, without another wait.
        Assert.Null(Scenes.FindObject("Hours/Night/Mark"));
    });

    [Fact]
    public void RoadKeepsScrollPositionUnlessStageIsAdded() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        // Ten more stages, 102 to 111, make the road long enough to scroll.
        foreach (var id in Enumerable.Range(102, 10))
            User.StageNetwork.StageDict[id] = new Networking.Stage { PresetID = id, State = true };
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Tap(Cells + "RegionButton(Clone)/Scroll/Tap");
        await game.Until(static () => Scenes.Find<StageMapCell>()?.Map.stageIsOpen == true);
        var before = Scenes.Find<StageMapCell>()!;
        Scenes.Find<StageChooseUIControl>()!.OpenStage(before.Map, StagePreset.Instance.DictID[101]);
        await SkipStory(game);
        // The list builds a new cell after the story, so the old reference must not be used from
        // here on. Waiting for a different cell also ensures that the position below belongs to
        // the new one.
        await game.Until(() => Scenes.Find<StageMapCell>() is { } cell && cell != before);
        Assert.Equal(1, Scenes.Find<StageMapCell>()!.scrolrect.Position.Y, 0.01f);

        Scenes.Find<StageMapCell>()!.scrolrect.Position = new Vector2(0, 0.3f);
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[104]);
        await TapRepeatedly(game, "Sortie/Top/Back", static () => !MapUIControl.GetInstance()!.isStageUIActive);
        // No stage was added while the page of stage 104 was open, so the road returns to 0.3
        // instead of 1. The cell is looked up again because it may have been replaced.
        Assert.Equal(0.3f, Scenes.Find<StageMapCell>()!.scrolrect.Position.Y, 0.01f);
    });

    [Fact]
    public void RoadBeyondLastStageSaysThatMoreWillFollow() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        // Winning all stages of both maps leaves nothing locked, so the road of map 2 really ends
        // after its last stage.
        foreach (var row in StagePreset.Instance.Datas.Where(static row => row.mapID is 1 or 2))
            User.StageNetwork.StageDict[row.ID] = new Networking.Stage { PresetID = row.ID, State = true };
        var last = StagePreset.Instance.GetMapPool(2)![^1].ID;
        ButtonFunctionTools.ShowMap(last);
        await game.Tap("Ahead/End");
        Assert.Equal("這條路還沒修好，敬請期待。", game.Text("dialogUI_mini/Box/contentText"));
        await game.Tap("dialogUI_mini/Box/button");

        // The first map continues in the second one.
        ButtonFunctionTools.ShowMap(101);
        // Cells of the previous view may still exist, so this waits until map 1 itself is
        // expanded.
        await game.Until(static () => Scenes.FindAll<StageMapCell>().Exists(static cell => cell.Map is { MapID: 1, stageIsOpen: true }));
        Assert.DoesNotContain(Scenes.FindAll<StageMapCell>(), static cell => cell.Map.stageIsOpen && cell.roadEnd.Object.ActiveSelf);
        // In the second one, a stage is still locked.
        User.StageNetwork.StageDict.Remove(last);
        // The stage that is the condition for the last one is removed as well. If it stayed won,
        // the last stage would count as unlocked, not locked.
        User.StageNetwork.StageDict.Remove(StagePreset.Instance.DictID[last].conditionID[0]);
        ButtonFunctionTools.ShowMap(121);
        await game.Until(static () => Scenes.FindAll<StageMapCell>().Exists(static cell => cell.Map is { MapID: 2, stageIsOpen: true }));
        Assert.DoesNotContain(Scenes.FindAll<StageMapCell>(), static cell => cell.roadEnd.Object.ActiveSelf);
    });

    [Fact]
    public void SideStoryCanBePlayedFromRoad() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var stories = User.IllustrationNetwork.PlotDict;
        // Stage 101 gets two side stories: one that is unlocked but not finished, and 6001, which
        // is locked. The first is searched by its state, so the test does not depend on a certain
        // ID.
        StagePreset.Instance.DictID[101].plotBranchID = [stories.Values.First(static plot => plot is { IsUnlock: true, IsFinished: false }).PresetID, 6001];
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Tap(Cells + "RegionButton(Clone)/Scroll/Tap");
        await game.Tap(Map + "Tap/Road/Stages/View/Content/Story(Clone)/Plate");
        await SkipStory(game);
        // The stage's other side story is still locked.
        await game.Until(static () => Scenes.FindAll<PlotInfo>() is [{ Data.IsFinished: true, finishedMark.ActiveSelf: true }]);
    });

    [Fact]
    public void NextStageButtonOpensStage() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        // For a new player, the button starts the story of the first stage directly. After that,
        // the same button opens the page of stage 102.
        await game.Tap("Buttons/Next");
        await SkipStory(game);
        await game.Until(static () => User.StageNetwork.StageDict.ContainsKey(102));
        ButtonFunctionTools.BackToMain(static () => { });
        await game.Tap("Buttons/Next");
        await game.Until(static () => MapUIControl.GetInstance()!.StagePreset?.ID == 102);

        // Behind the page of the stage, its map is expanded.
        await TapRepeatedly(game, "Sortie/Top/Back", static () => !MapUIControl.GetInstance()!.isStageUIActive);
        await game.Until(static () => Scenes.Find<StageMapCell>()?.Map.stageIsOpen == true);
    });

    [Fact]
    public void StagePageShowsCurrentTeamState() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var row = StagePreset.Instance.DictID[102];
        // Reports the story of stage 101 as played, which unlocks 102 without going through the
        // story on screen.
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        row.DropsBonusID = "9,1";
        // No team can reach this power, so the warning about the recommended power is certain to
        // appear.
        row.DipPower = int.MaxValue;
        await game.Tap("FunctionButtons/Buttons/Map");
        // Five hours of rest remove the fatigue of these units completely.
        foreach (var unit in User.SabrelNetwork.SabrelDict.Values)
            (unit.Fatigue, unit.FatigueChangeTime) = (1001, GameTimeController.Now.AddHours(-5));
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, row);
        // Exactly one card may show the bonus for drops, with the factor 1.2.
        Assert.Equal(["x1.2"], Scenes.FindAll<CharacterSlot>().Where(static card => card.dropsBonus.ActiveSelf).Select(static card => card.dropsBonusText.Value));
        await game.Tap("Page/Team/Sortie");
        // The stored fatigue is 1001, but the current value is 0. If the page used the stored
        // value, the tap would lead to a message about fatigue instead of the one about power.
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains("推薦戰力") == true);
        await game.Tap("dialogUI/Box/Buttons/button2");

        // A tutorial can replace the battle with an action of its own. The player then sees no warnings about the team.
        var isLedElsewhere = false;
        TutorialControlManager.Instance!.ActionControl.m_onFatigue = () => isLedElsewhere = true;
        await game.Tap("Page/Team/Sortie");
        // The team is still too weak, so without the tutorial's action the same warning would open
        // again. The test does not answer a dialog here, and the action must run anyway.
        await game.Until(() => isLedElsewhere);
    });

    [Fact]
    public void BadlyWoundedTeamIsOfferedRest() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        // The units need some fatigue, set as of now, because a completely rested unit would lose
        // its wound at once.
        foreach (var unit in User.SabrelNetwork.SabrelDict.Values)
            (unit.Fatigue, unit.FatigueChangeTime, unit.DeadState) = (50, GameTimeController.Now, DeadState.Dying);
        await game.Tap("FunctionButtons/Buttons/Map");
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        Assert.All(Scenes.FindAll<CharacterSlot>().Where(static card => card.fatigueGroup.ActiveInHierarchy), static card => Assert.True(card.injury.ActiveSelf));

        await game.Tap("Page/Team/Sortie");
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains("傷得太重") == true);
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => Scenes.Find<QuickSpaUI>() is { Object.ActiveInHierarchy: true });

        // A unit that was just added to the team rests with the others.
        var newcomer = User.SabrelNetwork.SabrelDict.Keys.First(id => !User.TeamNetwork.GetAllSBIDWithinAnyTeam().Contains(id));
        // The team changes while the rest dialog is already open. The button for all members must
        // therefore use the team as it is at the time of the tap, not as it was when the dialog
        // opened.
        User.TeamNetwork.CurrentTeam[0] = newcomer;
        await game.Tap("Box/All");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => User.Player.TeamUsedSBs!.Contains(newcomer));

        // The button leads to the spa. When the player leaves the spa, the same stage opens again.
        await game.Tap("Box/Spa");
        await game.Until(static () => Scenes.Find<SpaManager>() is not null);
        SpaManager.GetInstance()!.ReturnToMainScene();
        await game.Until(static () => MapUIControl.GetInstance()?.StagePreset?.ID == 102);
    });

    [Fact]
    public void SweepIsRejectedAtOnceIfWoundsMakeTheTeamTooWeak() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        // A stage can be swept after it was won once, so the win is reported directly instead of
        // fighting the battle. The three arrays have one entry for each of the five team slots.
        await User.StageNetwork.StageBattleStart(102, 0);
        await User.StageNetwork.BattleFinished(true, [1, 1, 1, 1, 1], new byte[5], new byte[5]);
        // One dying member is enough to push the power of the team below the condition for
        // sweeping.
        var wounded = User.SabrelNetwork.SabrelDict[User.TeamNetwork.CurrentTeam[1]];
        (wounded.Fatigue, wounded.FatigueChangeTime, wounded.DeadState) = (50, GameTimeController.Now, DeadState.Dying);
        await game.Tap("FunctionButtons/Buttons/Map");
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await game.Tap("Team/Sweep");
        await game.Tap("Before/Start");
        // Waits for any dialog and checks its text afterwards. A wrong message then fails with
        // both texts instead of a timeout.
        await game.Until(() => game.Text("dialogUI/Box/contentText") is not null);
        Assert.Contains("隊伍戰力不可小於掃蕩條件", game.Text("dialogUI/Box/contentText"));
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => Scenes.Find<QuickSpaUI>() is { Object.ActiveInHierarchy: true });
    });

    /// <summary>The tutorial also explains wounds when the player sees the first wounded unit.</summary>
    [Fact]
    public void OnlyBadlyWoundedMemberRestsFirst() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        // Completely rested units recover from wounds at once, so the units need some fatigue first.
        for (var battle = 0; battle < 2; battle++)
        {
            await User.StageNetwork.StageBattleStart(102, 0);
            await User.StageNetwork.BattleFinished(true, [1, 1, 1, 1, 1], new byte[5], [0, (byte)DeadState.Dying, 0, 0, 0]);
        }
        // Clears the bit of this one tutorial and keeps the rest, so the explanation of wounds is
        // shown again.
        User.Player.TutorialStatus &= ~(int)TutorialFlag.Wound;
        await game.Tap("FunctionButtons/Buttons/Map");
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await game.Until(static () => Scenes.FindObject("Talk") is not null);
        await new TutorialPlayer(game).ContinueUntil(static () => TutorialTools.HasFinishedFirstTime(TutorialFlag.Wound));

        var tickets = User.ItemNetwork.GetItemQuantity(ConstData.RECOVER_FATIGUE_ITEM_ID);
        await game.Tap("Ways/Rest");
        await game.Tap("Box/All");
        await game.Tap("dialogUI/Box/Buttons/button1");
        // The whole team is tired, but one ticket is used, for the dying member. The fatigue that
        // remains on team[0] confirms that the others were left out.
        await game.Until(() => User.ItemNetwork.GetItemQuantity(ConstData.RECOVER_FATIGUE_ITEM_ID) == tickets - 1);
        var team = User.TeamNetwork.CurrentTeam.GetMembers().Select(static id => User.SabrelNetwork.SabrelDict[id]).ToList();
        Assert.Equal((DeadState.None, 0), (team[1].DeadState, team[1].Fatigue));
        Assert.True(team[0].Fatigue > 0);
    });

    static async Task SkipStory(GameClient game)
    {
        // The story begins some frames after the tap. Without this wait, the loop could end before
        // the story has started.
        await game.Until(static () => TalkSingletonManager.Instance!.IsTalking);
        // A single StopPlot may not end everything, so it is repeated every 10 frames until nobody
        // is talking.
        while (TalkSingletonManager.Instance!.IsTalking)
        {
            TalkSingletonManager.Instance.StopPlot();
            await game.Frames(10);
        }
    }

    /// <summary>Simulates an impatient player, who taps until it works and then three more times.</summary>
    static async Task TapRepeatedly(GameClient game, string path, Func<bool> hasWorked)
    {
        await game.Tap(path);
        // The place is read once, while the object still exists. Later taps hit the same spot on
        // the screen even if another page has opened there, as those of a real player would.
        var place = Scenes.FindObject(path)!.Rect.GetScreenCenter();
        // The counter falls only in rounds where hasWorked returns true. If that happens from the
        // third round on, there are five more taps in total. The condition must become true at
        // some point and stay so, because nothing else ends the loop.
        for (var more = 3; more > 0; more -= hasWorked() ? 1 : 0)
        {
            InputFeed.MovePointer(place);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await game.Frames(3);
        }
    }
}
