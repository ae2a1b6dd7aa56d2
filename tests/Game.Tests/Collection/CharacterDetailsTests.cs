/*
 * Tests the details page of a character in the collection: voice lines, stories, skins and the
 * large portrait. Open goes there from the main screen and ends in Reopen, which can also switch
 * to another character while the collection is open. Pages and models load asynchronously, so the
 * tests wait for a visible result before they check or tap anything.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class CharacterDetailsTests
{
    const int Ferrywoman = 1, Enemy = 11, FirstMeeting = 5001;

    static IllustrationCharacterInfoUI Details => Scenes.Find<IllustrationCharacterInfoUI>()!;

    static async Task Open(GameClient game, int id, bool isCompanion = true)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Season/Collection");
        // The control can be visible while its content is still loading, so both conditions are
        // needed.
        await game.Until(static () => IllustrationUIControl.GetInstance()?.IsVisible() == true && !LoadUI.IsNeeded);
        await Reopen(game, id, isCompanion);
    }

    static async Task Reopen(GameClient game, int id, bool isCompanion)
    {
        IllustrationUIControl.GetInstance()!.ShowCharacterInfo(id, isCompanion);
        await game.Until(static () => Scenes.Find<IllustrationCharacterInfoUI>() is not null && !LoadUI.IsNeeded);
    }

    [Fact]
    public void VoiceLineDisappearsAfterThreeSecondsOrWithNextLine() => GameClient.Play(async game =>
    {
        await Open(game, Ferrywoman);
        await game.Tap("Bookmarks/話語");
        var lines = TalkLinePreset.Instance.Datas.First(static row => row.characterPresetID == Ferrywoman).generallines;
        var rows = Scenes.FindAll<IllustrationInfoVoiceUI>();
        // The second line starts at 2 seconds. At 4 seconds the first line's three seconds are
        // over, but its end must not remove the second line's bubble. At 5.5 seconds the second
        // line has had its own three seconds and is gone.
        rows[0].mainButton.Clicked!();
        await MainThread.Delay(2);
        rows[1].mainButton.Clicked!();
        Assert.Equal((false, true), (rows[0].imagePlayingGO.ActiveSelf, rows[1].imagePlayingGO.ActiveSelf));
        await MainThread.Delay(2);
        Assert.Equal(lines[1], game.Text("Leaf/Bubble"));
        await MainThread.Delay(1.5);
        Assert.Equal((null, false), (game.Text("Leaf/Bubble"), rows[1].imagePlayingGO.ActiveSelf));

        Scenes.FindObject("Voice/Lines")!.Get<ScrollView>()!.Position = Vector2.Zero;
        await game.Frames(3);
        // A locked row cannot be clicked and names the affinity it requires, here 3.
        Assert.Contains(Scenes.FindAll<IllustrationInfoVoiceUI>(), static row => !row.mainButton.Interactable && row.lockText.Value == "- 好感度需到達3");
    });

    [Fact]
    public void StoryPlayedFromDetailsReturnsThere() => GameClient.Play(async game =>
    {
        await Open(game, Ferrywoman);
        var story = new Networking.Plot { PresetID = FirstMeeting, IsUnlock = true };
        // The story is unlocked only in the client's data. It is not finished, so its row has no
        // Done mark yet.
        User.IllustrationNetwork.UpdatePlotDict(story);
        await game.Tap("Bookmarks/劇情");
        Assert.Null(Scenes.FindObject("Own/第一碗水/Row/Done"));
        await game.Tap("Own/第一碗水/Row");
        await game.Until(() => game.Text("TitleCard/Title") == PlotPreset.Instance.DictID[FirstMeeting].plotName);
        // StopPlot may have to be called more than once, so it is repeated with a few frames in
        // between until nobody talks.
        while (TalkSingletonManager.Instance!.IsTalking)
        {
            TalkSingletonManager.Instance.StopPlot();
            await game.Frames(5);
        }
        await game.Until(static () => Scenes.FindObject("Own/第一碗水/Row/Done") is not null);
    });

    /// <summary>The bathrobe has no battle model, so the button for the battle model disappears.</summary>
    [Fact]
    public void PreviewedSkinIsShownUntilPageIsLeft() => GameClient.Play(async game =>
    {
        await Open(game, Ferrywoman);
        await game.Tap("Views/Battle");
        await game.Until(() => IsFigure());
        await game.Tap("Bookmarks/服裝");
        var robe = SkinPreset.Instance.FindAll(Ferrywoman).Find(static skin => skin.prefab == "")!;
        Scenes.FindAll<IllustrationSkinCardUI>().Find(card => card.Skin == robe)!.cardBtn.Clicked!();
        // The robe has no battle model, so the page must change to the dorm view by itself. The
        // figure stays, and the robe's portrait is loaded as well.
        await game.Until(() => IsFigure() && Details.dormView.IsOn && IsPainted(robe.cg));
        Assert.Null(Scenes.FindObject("Views/Battle"));
        await game.Tap("Bookmarks/檔案");
        // Leaving the page of skins drops the preview, so the portrait below must again be the one
        // from the character's own preset.
        Assert.Null(Details.curSkinPreset);
        await game.Tap("Views/Picture");
        await game.Until(() => IsPainted(SabrelPreset.Instance.DictID[Ferrywoman].cg));

        await Reopen(game, Enemy, isCompanion: false);
        // An enemy has neither voice lines nor a home view, but still a battle model.
        Assert.Equal((null, null), (Scenes.FindObject("Bookmarks/話語"), Scenes.FindObject("Views/Home")));
        await game.Tap("Views/Battle");
        await game.Until(() => IsFigure());

        static bool IsFigure() => Scenes.FindObject("Leaf/Shape/Figure/Picture") is not null;

        // Inactive portraits count too, because the figure may be in front. Only the start of the
        // name is compared, since instances can carry a suffix such as "(Clone)".
        static bool IsPainted(string cg) => Scenes.FindAll<SpineObj>(withInactive: true).Exists(portrait => portrait.Name.StartsWith(cg));
    });

    [Fact]
    public void PortraitDragIsLimitedAndResetOnClose() => GameClient.Play(async game =>
    {
        await Open(game, Ferrywoman);
        await game.Tap("Painted/Wide");
        var portrait = Scenes.FindObject("Scenery/Portrait")!.Rect;
        InputFeed.MovePointer(Vector2.One);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // Each change of the input needs frames of its own, or press, movement and release would
        // merge and no drag would be seen.
        await game.Frames(2);
        InputFeed.MovePointer(Screen.Size - Vector2.One);
        await game.Frames(2);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
        // The pointer crosses almost the whole screen, but the portrait stops at 500 on both axes.
        Assert.Equal(new Vector2(500), portrait.AnchoredPosition);
        await game.Tap("Full/Close");
        await game.Tap("Painted/Wide");
        Assert.Equal(Vector2.Zero, portrait.AnchoredPosition);
    });
}
