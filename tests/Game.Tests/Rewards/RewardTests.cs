/*
 * Checks how rewards are queued and presented, and when their callbacks run. Calls to Dialogs may
 * come one after another without waiting. Each brings its own callback, and the tests watch these
 * to see which reward is over. New units get a presentation of their own, which is skipped or
 * tapped through before the remaining rewards end.
 */
using Kelto.Networking;

namespace Kelto.Tests;

public class RewardTests
{
    /// <summary>
    /// Currency 20 occurs twice and is merged: 100 + 50 gives 150 in the first window. With the
    /// item, that makes two windows, so a third must not exist.
    /// </summary>
    static readonly List<Spoil> plain = [new(SpoilType.Currency, 20, 100), new(SpoilType.Item, 1101, 2), new(SpoilType.Currency, 20, 50)];

    [Fact]
    public void SimultaneousRewardsArePresentedInOrder() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var seen = new List<string>();
        Dialogs.OpenSpoilUI(plain, () => seen.Add("plain"), SpoilUI.SpoilGetType.Drop);
        // An empty reward opens no window, but its callback still waits for its turn: it runs
        // after the first reward closes and before the rare one.
        Dialogs.OpenSpoilUI([], () => seen.Add("nothing"), SpoilUI.SpoilGetType.Item);
        // The second reward has an unknown ID, so it has no picture.
        Dialogs.OpenSpoilUI([new Spoil(SpoilType.Accessory, 4, 1), new Spoil(SpoilType.Item, 999_999, 3)], () => seen.Add("rare"), SpoilUI.SpoilGetType.Item);

        await game.Until(() => Scenes.FindObject("Hint") is not null);
        Assert.Equal(("收穫", "150", null), (game.Text("Sign"), game.Text("Windows/1/Thing/Quantity"), Scenes.FindObject("Windows/3")));
        Assert.Empty(seen);
        await Tap(game);
        await game.Until(() => game.Text("Sign") == "獲得道具");
        Assert.Equal(["plain", "nothing"], seen);

        // A double tap opens the rare reward at once, but does not close the rewards.
        await game.Until(() => Scenes.FindObject("Windows/2") is not null);
        await Tap(game);
        await Tap(game);
        await game.Frames(8);
        // Both windows are open after the double tap, but still only two callbacks have run. The
        // second tap came too early to close the screen.
        Assert.Equal((2, 2), (Scenes.FindAll<SpoilWindow>().Count(window => window.IsOpen), seen.Count));
        // After this pause, a single tap is enough to close the rewards.
        await game.Frames(15);
        await Tap(game);
        await game.Until(() => seen.Count == 3 && Scenes.FindObject("Rewards") is null);
    });

    [Fact]
    public void CallbackRunsAfterInterruptedOrSkippedRewards() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var isOver = false;
        Dialogs.OpenSpoilUI(plain, () => isOver = true, SpoilUI.SpoilGetType.Item);
        await game.Until(() => Scenes.FindObject("Windows/1") is not null);
        Dialogs.spoilUIControl.HideUI(null);
        // There is no wait here, so hiding the screen must run the callback before HideUI returns.
        Assert.True(isOver);

        isOver = false;
        Dialogs.OpenSpoilUIOnlySabrel([.. SabrelPreset.Instance.Datas.Select(row => new Sabrel { PresetID = row.ID })], true, () => isOver = true);
        await MainScreen.Leave(game, "Rewards");
        Assert.True(isOver);
    });

    /// <summary>Presents five units: a known one at the beginning and at the end, and between them two new ones, the first of them twice.</summary>
    [Fact]
    public void NewUnitIsPresentedOnlyOnce() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify();
        var known = User.SabrelNetwork.SabrelDict.Values.First().PresetID;
        // Two presets of which the player owns no unit, so both count as new.
        var news = SabrelPreset.Instance.Datas.Where(row => User.SabrelNetwork.SabrelDict.Values.All(unit => unit.PresetID != row.ID)).Select(row => row.ID).Take(2).ToArray();
        var isOver = false;
        // Five units lead to three presentations: the repeated new one and the known one at the
        // end are passed over, so three taps on Skip finish the screen.
        Dialogs.OpenSpoilUIOnlySabrel([.. new[] { known, news[0], news[0], news[1], known }.Select(preset => new Sabrel { PresetID = preset })], true, () => isOver = true);

        // A known unit is presented without the gate animation.
        await Meet(known, isNew: false);
        await game.Tap("Skip");
        await Meet(news[0], isNew: true);
        await game.Tap("Skip");
        await Meet(news[1], isNew: true);
        await game.Tap("Skip");
        await game.Until(() => isOver && Scenes.FindObject("Rewards") is null);

        // Among other rewards, a unit is not presented a second time.
        Dialogs.SetNeedCharacterAnimationBool(true);
        isOver = false;
        Dialogs.OpenSpoilUI([new Spoil(SpoilType.Sabrel, news[0], 1)], () => isOver = true, SpoilUI.SpoilGetType.Item);
        // Checked without waiting: the callback must have run before OpenSpoilUI returned.
        Assert.True(isOver);

        async Task Meet(int preset, bool isNew)
        {
            // The name is spelled with one text object per letter, so the letters are joined
            // before comparing. Waiting for the right name also tells this unit from the one
            // before it.
            await game.Until(() => Scenes.FindObject("Words/Hint") is not null && string.Concat(Letters()) == SabrelPreset.Instance.Find(preset)!.name);
            Assert.Equal(isNew, Scenes.FindObject("Origin/New") is not null);
        }

        // Inactive letters are left out, as they are not part of the displayed name. The title
        // must exist, which is why Meet looks for the hint first.
        static IEnumerable<string> Letters() => Scenes.FindObject("NewUnit(Clone)/Title")!.Transform.Children.Where(child => child.Name.StartsWith("Letter") && child.Object.ActiveSelf)
            .Select(child => child.Object.Get<Text>()!.Value);
    });

    [Fact]
    public void NewUnitIsPresentedWithItsOwnRewards() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        foreach (var _ in (int[])[1, 2]) Dialogs.OpenSpoilUI(plain, null, SpoilUI.SpoilGetType.Item);
        // Set after the two plain rewards are queued and before the one with the unit, so the
        // presentation must wait for the third reward.
        Dialogs.SetNeedCharacterAnimationBool(true);
        var isOver = false;
        Dialogs.OpenSpoilUI([new Spoil(SpoilType.Sabrel, 11, 1)], () => isOver = true, SpoilUI.SpoilGetType.Item);
        while (Scenes.FindObject("NewUnit(Clone)") is null)
        {
            // If the unit's reward ended without a presentation, the loop would have nothing to
            // wait for. This check stops it.
            Assert.False(isOver);
            await MainScreen.TapBeside(game, frames: 5);
        }
    });

    /// <summary>
    /// Two frames keep a double tap short enough that its second tap does not close the rewards.
    /// </summary>
    static Task Tap(GameClient game) => MainScreen.TapBeside(game, frames: 2);
}
